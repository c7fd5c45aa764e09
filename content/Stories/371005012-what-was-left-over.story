title   What Was Left Over
guest   An old lady

place   park
music   night
look    evening
enter   Kuko left, gentle
Kuko gentle: Forty-nine plates are empty. Who hasn't eaten?
You: (On the last bench sits an old lady with a cat. She hasn't come by tram. She looks as if she had only wanted to look.)
noise   cat
move    Kuko right
Kuko joyful: Hello hello! Cheese or plum?
An old lady: I don't belong to the party.
Kuko gentle, other: It's not a party. It's lunch. To lunch belongs whoever's hungry.
pause   1.5
An old lady: Plum. And something for him, if you please. He is called Encore.
You: (She eats slowly. Then she gets up, collects all forty-nine plates, and carries them to the tap. We don't get one.)
Kuko surprised, question: Who does the dishes at somebody else's picnic?
