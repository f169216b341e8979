/** Where a map opens as long as nothing says where. */
export const START = { lng: 121.49972, lat: 31.23969 }
