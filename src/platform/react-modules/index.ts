// Native apps gain nothing from loading React early, because their code is compiled at build time.
export {};
