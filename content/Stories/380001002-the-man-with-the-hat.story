title   The Man with the Hat
guest   The driver

place   street, night
music   night
enter   Nemuri middle, gentle
enter   Yomogi far right, determined, other
enter   Hinori far left, joyful
Nemuri gentle, sleep: Mm… a hat with a feather? He always has the window seat~
Yomogi surprised, surprise: You know him? Personally?
Nemuri joyful: I've been sleeping on his suitcase… since the spring~
Yomogi worried, usual: That is quite impossible. Which suitcase?
noise   phone rings

place   tram, night
enter   Nemuri middle, gentle, other
enter   Hinori far left, worried, other
enter   Yomogi far right, determined
You: (Nemuri sits down by the window. She leans her head against nothing at all, and doesn't fall over.)
Yomogi worried, other: I have measured it. Between her ear and the wall there is exactly one suitcase of nothing.
Hinori worried, question: Ask him where he wants to go! Ask him if he's lost!
pause   1.5
music   tender
Nemuri gentle: Home… but they've taken the stop away~
look    memory
Nemuri sad: He used to light the lanterns on the hill… so that she could see from the tram where to get off.
look    ends
music   ends
The driver: What colour is the feather?
mood    Hinori surprised
mood    Yomogi surprised
pause   1
Nemuri gentle, usual: Green… and a little bent~
pause   2
You: (The tram goes slower and slower. The driver keeps her eyes on the rails. There is nothing on the rails.)
music   tender
The driver: Grandmother never moved down into the town. "Somebody has to be in when he comes home", she said.
mood    Yomogi sad
pause   1.5
Hinori sad, crying: He's going round and round, and she's sitting up there in the DARK?
pause   1
Hinori determined, usual, jumping, idea: How many lanterns do you need for a hill? A hundred? I think?
Nemuri gentle, sleep: Nine~
