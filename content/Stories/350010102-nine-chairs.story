title   Nine Chairs

place   stage
enter   Hinori
Hinori: One more step!
