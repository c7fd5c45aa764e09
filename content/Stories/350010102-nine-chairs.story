title   Nine Chairs

place   lit stage
enter   Hinori
Hinori: One more step!
