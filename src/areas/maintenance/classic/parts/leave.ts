interface Ways { back: (steps: number) => Promise<unknown>, onReturn: (call: () => void) => void }

/** Leaves a form whose work is done. When the answer came while another page lay over it, it goes once the user is back. */
export function useLeave({ back, onReturn }: Ways, steps: number) {
  let done = false
  onReturn(() => done && back(steps))
  return () => {
    done = true
    return back(steps)
  }
}
