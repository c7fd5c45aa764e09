title   An Echo in a Jar

place   practice room
music   tender
enter   Orine middle, gentle
Orine gentle: You may come in. But please walk on the third board. The second one gossips.
You: (On her shelf stand forty small tapes. Each has a date.)
Orine joyful, other: The tunnel at the harbour. The swimming bath, empty. A cathedral, on a Tuesday.
You: And this one? It has no name.
music   ends
pause   1
Orine worried, usual: That is applause.
noise   applause
move    Orine closer
Orine sad: From the last evening of my choir. I was the soloist. When it began I walked out by the back door.
You: Why?
Orine sad, drop: It was so loud, and not one of them had been listening to her neighbour.
pause   1
Orine gentle: I have never played it to the end. Would you stay?
music   tender
look    memory
noise   applause
pause   2
You: (The clapping grows thin. The hall empties. Then, quite at the end, very near the microphone, somebody hums her tune.)
look    ends
Orine surprised, other, crying: That's old Mr. Hara. He turned the pages.
pause   1
Orine joyful, crying: One. There was one.
