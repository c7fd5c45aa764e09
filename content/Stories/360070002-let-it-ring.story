title   Let It Ring
guest   The phone

place   sports field
music   bright
noise   running
enter   Kazane left, running, determined
Kazane surprised: Half past five! You're on time! Are you ill?
You: (There's dew in lane two, as there is every morning. It's Mei's, who moved away.) Have you ever rung her up?
Kazane sulking, other: Every day! She never answers!
You: How long do you let it ring?
Kazane determined: A whole second!
pause   1
show    phone right
You: Give it to me.
noise   phone rings
Kazane worried: She's out! Hang up!
noise   phone rings
Kazane worried, usual, shaking: TWO! I could have run there by now!
MoveImage phone, 240, 130, 400, easeOutQuad
You: (I hold the phone over my head. She could have it in half a second. She doesn't take it.)
noise   phone rings
pause   1.5
music   ends
MoveImage phone, 240, 60, 400, easeInOutQuad
The phone: …Hello?
mood    Kazane surprised, other
You: (Kazane opens her mouth, and nothing comes out. It takes four seconds.)
pause   1
Kazane determined: You're LATE! Lane two! On your marks!
pause   1
The phone: Kazane? I don't run any more. Not since the bus.
Kazane surprised, surprise: But you beat me YESTERDAY!
pause   2
The phone: By how much?
Kazane sulking: Four seconds! As always!
noise   thud
You: (At the other end a cupboard is opened. Something falls out. It sounds like shoes.)
music   bright
Kazane joyful, usual, jumping: Once round! You there, me here! GO!
noise   running
leave   Kazane, running
You: (One of them I can see. The other one is at my ear: steps, a gate, a dog that has an opinion.)
noise   running
enter   Kazane left, running, joyful
Kazane joyful, jumping: First! FIRST! Where is she?
music   ends
mood    Kazane worried, other
You: (Steps. They stop. They go on again.)
move    phone middle, slowly
pause   2
You: (Four seconds. Forty. Four minutes. Kazane holds on to the phone, and doesn't run a single step.)
music   tender
The phone: …Again?
Kazane joyful, usual, crying, jumping: TOMORROW! I'll let it ring!
