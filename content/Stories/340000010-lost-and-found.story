guest   The host
pair    Hinori Beniko Rui

place   club room
music   cheeky
enter   First left
enter   Second right
The host: Welcome to "Lost and Found"! Nine hundred umbrellas, and me. And what have YOU lost?
Hinori joyful: Me! Every day! But somebody always hands me in!
Beniko joyful: Nothing~ I only know where everybody else's is!
Rui gentle: A coin. It went down a drainpipe. I know where it is. That's not the point.
The host: And what have you found?
Hinori joyful, other: Six shortcuts! And a boot! Does anybody need a left boot?
Beniko surprised, other, blushing: Somebody who looks for me! …Is this thing on?
Rui gentle, other: A good hand. Nine cards. I'm keeping it.
Rui gentle, with Hinori: She found this studio, too. We were on our way to the dentist.
Hinori joyful, with Rui: He can listen! I think!
Hinori worried, with Beniko: I've lost my shoe as well! Just now!
Beniko joyful, with Hinori: Ask at the lost property~ Shelf nine!
Rui sulking, with Beniko: Your microphone's gone, by the way. Don't look at me.
Beniko joyful, with Rui: It's under his hat! It can hear him think~
music   ends
mood    First gentle
mood    Second gentle
show    letter
act     letter popping up
The host: This is what nobody ever comes for. "To whoever finds me." I'm not allowed to open it.
hide    letter
You: But you've found it.
pause   1.5
The host: I have?
noise   paper
pause   1
music   tender
The host: "Thank you for picking me up. Now please lose me again, somewhere nice."
Hinori joyful, usual, jumping: Give it to me! Nobody loses things like I do!
Beniko joyful, usual: I know eleven places! Nice ones~
Rui joyful, usual: Five to one it finds its way back here.
The host: That was "Lost and Found". And do look under your seat on the tram tonight.
