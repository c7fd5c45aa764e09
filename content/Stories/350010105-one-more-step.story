title   One More Step

place   lit stage
enter   Hinori
Hinori: One more step!
