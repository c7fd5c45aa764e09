title   Who Has the Map?

place   stage
enter   Hinori
Hinori: One more step!
