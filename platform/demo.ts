// What happens outside the phone is caused by plain requests below /demo.
import { Hono } from 'hono'

export const demo = new Hono()
