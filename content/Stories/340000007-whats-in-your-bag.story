guest   The editor
pair    Nemuri Rui Kuko

place   backstage
music   cheeky
enter   First left
enter   Second right
The editor: Bags on the table, please! Our readers love a good bag!
Nemuri gentle: Mm… a pillow… and a small one, for when the big one is asleep~
Rui gentle: A deck of cards. Fifty-two. Please don't count them.
Kuko joyful, note: Buns! And emergency buns! And a bun, in case somebody finds the emergency buns!
The editor: And what's the last thing in there?
Nemuri worried, other: A pencil… it's full of songs… I just can't get them out in the morning~
Rui sulking, other, blushing: A return ticket. It ran out in the spring. Don't print that.
Kuko worried, other, blushing: My own spoon! Oh! It's still brand new!
Nemuri joyful, with Rui: And this is Rui's alarm clock… I won it… I was asleep at the time~
Rui sulking, with Nemuri: She had four aces. And a blanket.
Kuko surprised, with Rui: Rui! Those are my raisins!
Rui joyful, with Kuko: Those are stakes. I'm sixty raisins up.
Kuko surprised, with Nemuri: Why is this bun a pancake?
Nemuri gentle, with Kuko: I slept on it… you're welcome~
music   ends
mood    First gentle
mood    Second gentle
You: And what's in yours?
pause   1
The editor: In mine? Nobody has ever… Business cards. And a lot of room.
You: (She turns it round. It is a very beautiful bag. One business card falls out.)
pause   1
music   tender
Nemuri gentle, usual: Take the small pillow… it loves meetings~
Rui gentle, usual: Queen of hearts. Now you may count mine.
Kuko joyful, usual, heart: Three buns! One for now, one for the tram, and one for somebody!
You: (There's a picture of it on page one. It doesn't close any more.)
