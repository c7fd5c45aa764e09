title   The Man with the Hat
guest   The driver

place   street, night
music   night
enter   Nemuri middle, gentle
enter   Yomogi far right, determined, other
enter   Hinori far left, joyful
Nemuri gentle, sleep: Mm… a hat with a feather? He always takes the window seat~
Yomogi surprised, surprise: You have seen him?
Nemuri joyful: I've slept on his shoulder… since spring.
Yomogi worried: That is not evidence. That is… very sweet.
place   seaside, night
weather fireflies
enter   Nemuri left, gentle, other
enter   Hinori right, worried, other
You: (She sits down in the empty seat beside the window, leans her head against nothing, and doesn't fall over.)
Hinori surprised, question: What does he say?
pause   1.5
Nemuri gentle: He lit the lanterns on the hill… every evening. She came home on this tram, and looked for the light.
Hinori sad: And then?
Nemuri sad: Then they closed the hill. He thinks that she can't find it…
music   tender
pause   1
The driver: My grandmother lived on Lantern Hill. She always got out one stop early, and walked the rest in the dark.
mood    Hinori surprised
You: Did she ever say why?
The driver: She said: "Somebody might be waiting up there, and I don't want to arrive without being seen."
pause   1.5
Hinori determined, usual, jumping, idea: How many lanterns does one need for a hill?
Nemuri gentle, sleep: Nine~
