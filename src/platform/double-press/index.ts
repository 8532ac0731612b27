// Only a browser tells how many presses came in a row.
export {};
