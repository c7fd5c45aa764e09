title   What Was Left Over
guest   An old lady

place   park
music   night
look    evening
enter   Kuko left, gentle
Kuko worried: Forty-nine empty plates! And one full one! Who hasn't eaten?
noise   cat
show    cat right
You: (There's an old lady on the last bench, with a cat. She looks as if she had been just passing for an hour.)
hide    cat
move    Kuko right
Kuko joyful, note: Hello hello! Cheese or plum?
An old lady: I don't belong to the party.
Kuko joyful, other: Nor does the cheese! It still has to go!
pause   1.5
An old lady: Plum, then. And something for him, if you please. His name is Encore.
You: (She eats slowly. Then she gets up, collects all fifty plates, and takes them to the tap. She won't hear of help.)
noise   steps
pause   1
Kuko surprised, question: Who does the dishes at somebody else's picnic?
pause   1
You: (She has dried them, too. They stand on the lawn, in a circle.)
