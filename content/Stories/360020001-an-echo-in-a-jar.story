title   An Echo in a Jar

place   practice room
music   tender
enter   Orine middle, gentle
Orine gentle: Please come in. But step over the second board. It gossips.
You: (She keeps forty jam jars on a shelf, each with a small tape in it and a date on the lid.)
Orine joyful, other, note: I collect echoes. Would you like to guess one?
music   ends
noise   waves
pause   2
You: The sea.
move    Orine left
Orine joyful, shaking: A kitchen sink in March. The plug had just been pulled.
noise   thunder
pause   1.5
You: A thunderstorm?
Orine gentle, usual: Kuko, one floor up. She was looking for the big pan.
move    Orine right
You: And this jar? There is no date on it.
mood    Orine worried, other
pause   1
Orine worried: That one is not an echo. It is only applause.
look    memory
noise   applause
pause   1.5
look    ends
Orine sad: I always press the button here. I was the soloist, and by now I am out of the stage door.
act     Orine shaking
You: (This time I put the lid of the jar over the button.)
look    memory
noise   applause
pause   2.5
noise   steps
You: (The clapping stops. Seats fold up, a bucket clanks. And then, all alone in the hall, somebody hums her solo.)
look    ends
music   tender
Orine surprised, surprise: That is Mr. Hara. He sweeps the floor.
pause   1.5
move    Orine closer, slowly
Orine joyful, crying: He is terribly flat. Would you turn it up, please?
