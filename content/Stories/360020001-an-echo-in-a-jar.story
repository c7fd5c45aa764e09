title   An Echo in a Jar

place   practice room
music   tender
enter   Orika middle, gentle
Orika gentle: Please come in. But step over the second board. It gossips.
You: (She keeps forty jam jars on a shelf, each with a small tape in it and a date on the lid.)
Orika joyful, other, note: I collect echoes. Would you like to guess one?
music   ends
noise   waves
pause   2
You: The sea.
move    Orika left
Orika joyful, shaking: A kitchen sink in March. The plug had just been pulled.
noise   thunder
pause   1.5
You: A thunderstorm?
Orika gentle, usual: Kuko, one floor up. She was looking for the big pan.
move    Orika right
You: And this jar? There is no date on it.
mood    Orika worried, other
pause   1
Orika worried: That one is not an echo. It is only applause.
look    memory
noise   applause
pause   1.5
look    ends
Orika sad: I always press the button here. I was the soloist, and by now I am out of the stage door.
act     Orika shaking
You: (This time I put the lid of the jar over the button.)
look    memory
noise   applause
pause   2.5
noise   steps
You: (The clapping stops. Seats fold up, a bucket clanks. And then, all alone in the hall, somebody hums her solo.)
look    ends
music   tender
Orika surprised, surprise: That is Mr. Hara. He sweeps the floor.
pause   1.5
move    Orika closer, slowly
Orika joyful, crying: He is terribly flat. Would you turn it up, please?
