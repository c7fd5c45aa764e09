guest   The young baker
pair    Kuko Nemuri Yomogi

place   café
music   bright
noise   door opens
enter   First left
enter   Second right
The young baker: Welcome to the smallest bakery in town! Please breathe in turns.
Kuko joyful, note: Hello hello! It's like living inside a bun!
Nemuri gentle: Mm… a shop just my size… where is the pillow~
Yomogi gentle: There are three things to know. There is room for two.
The young baker: I can only bake one bun at a time. And out there I've got forty people and a pram.
Kuko surprised: And all their noses are on the window!
Nemuri joyful, other: They've made the window all misty… somebody has drawn a heart~
Yomogi worried, other: At nine minutes a bun, the pram will be served at nine past three.
Kuko worried, with Yomogi: Can't we share it? One bun, by forty-one?
Yomogi determined, with Kuko: With a ruler. And a very small knife.
Kuko worried, with Nemuri: Nemuri! Not in the dough!
Nemuri gentle, with Kuko: But we're rising together~
Nemuri gentle, with Yomogi: The smell is so much bigger than the bun… it's enough for everybody~
Yomogi surprised, with Nemuri: I have checked that. There is no mistake in it.
The young baker: I saved up for nine years. And now they'll all go away again.
music   ends
noise   door opens
mood    First worried
mood    Second worried
You: (I open the door, and then the oven. The smell goes out, along the queue, and round the corner.)
camera  closer, slowly
pause   2
music   tender
mood    First surprised
mood    Second surprised
You: (Nobody goes away. Forty people are standing in the street with their eyes closed.)
Kuko joyful, crying: They aren't waiting! They've started!
Nemuri joyful: The best bite of a bun… is the one before~
Yomogi gentle, usual: Then the sign is wrong. It says "small".
camera  wide, slowly
You: (The first bun goes to the pram. It has no teeth yet, and won't let go of it.)
