title   See Page Nine

place   club room
music   tender
enter   Yomogi middle, gentle
You: (Yomogi has lent me her songbook. It has three hundred footnotes. Above them the pages are white.)
Yomogi gentle, nodding: There are three things to know about it. One: the notes are complete.
You: And the songs?
Yomogi worried, blushing: That is thing two.
pause   1
Yomogi sad, other: Everything that I write has already been written better. I can prove it. I have the sources.
You: Page nine has a line.
music   ends
Yomogi surprised, surprise, shaking: It has not!
You: In pencil. Half rubbed out. "I kept your place."
pause   1
Yomogi sad: In the library somebody used to sit opposite me. We never spoke. Once I put a ribbon in his book, where he had stopped.
You: What did he say?
Yomogi worried: He had finished it. He didn't come back. There is no footnote for that. I looked.
pause   1.5
music   tender
You: (I take the pencil and write a small number behind her line. And at the foot of the page: "See Yomogi.")
Yomogi surprised, crying: That is… not a recognised source.
pause   1
Yomogi joyful, usual, blushing: Thing three. Have you got a rubber? I should like to remove the notes.
