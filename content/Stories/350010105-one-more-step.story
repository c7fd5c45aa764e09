title   One More Step

place   stage
enter   Hinori
Hinori: One more step!
