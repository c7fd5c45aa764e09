title   The Quarter Past Six
guest   The phone
guest   Thirty people
guest   The moustache

place   street
look    evening
music   bright
enter   Hinori left, running, joyful
Hinori joyful, jumping: To the ferry! My sister's coming! She only forgot to say which day!
You: (That was nine summers ago. The way to the ferry is the only one that she knows by heart.)
Hinori joyful, other, idea: So today I'm taking a SHORTCUT! Just think how fast I'll be!
leave   Hinori, running

place   seaside
look    evening
show    phone
Hinori as The phone: Nearly there! My shortcut is ever so wobbly!
hide    phone
You: (The ferry comes in, at a quarter past six. For the first time in nine summers nobody shouts "Hello".)
noise   running
enter   Hinori right, running, worried
Hinori worried, drop: I'm late! I'm late! Have I missed the ferry?
You: You were on it.
You: (Thirty people have stopped on the gangway. Something is missing. Then they see her, and know what it is.)
Thirty people: HELLO! OVER HERE!
mood    Hinori surprised, other
You: (She looks round, to see who is meant. Everybody is looking at her.)
Hinori surprised, blushing: But it's only me!
music   tender
The moustache: I could take the five o'clock. But nobody is pleased to see the five o'clock.
pause   1.5
Hinori joyful, usual, crying, jumping: Again! Nobody move! I'll go up and come down once more!
noise   running
leave   Hinori, running
camera  closer, slowly
You: (At twenty past six the ferry goes back to the islands. It is never late. She's on it.)
Hinori: Oh! …I'll be back on the quarter past six!
music   ends
pause   2
Hinori: On TUESDAY!

place   seaside
look    evening
music   bright
enter   Hinori middle, running, joyful
Hinori joyful, jumping: It's Tuesday! I SAID Tuesday, and here I am! It's easy!
music   ends
mood    Hinori surprised, other
pause   1.5
Hinori sad: It's really easy.
pause   1.5
The moustache: Good evening. It's only me.
music   tender
Hinori joyful, usual, crying, jumping: It's YOU! And you! And YOU! HELLO! OVER HERE!
