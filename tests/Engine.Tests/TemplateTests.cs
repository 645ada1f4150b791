/*
 * Checks how template text becomes live objects, how such objects are copied, and what is told
 * when the text is damaged. A test writes small files, loads a template by its name, spawns it,
 * and compares the objects and the messages gathered in Lines. The private components are targets:
 * templates name them and their settings as plain text, so renaming a member here means changing
 * those strings too. A failure inside a component comes out later, as an exception from
 * Stage.Step, which is why some tests end with a step.
 */
using System.Diagnostics;
using System.Numerics;
using Xunit;
using Xunit.Abstractions;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Templates are text files from which objects are made: a line for each object, indented below its parent, and one
/// that begins with "+" for each component.
/// </summary>
public sealed class TemplateTests : ContentTest
{
    /// <summary>
    /// Handed in by xunit, and used for the measured time alone.
    /// </summary>
    private readonly ITestOutputHelper output;

    public TemplateTests(ITestOutputHelper output)
    {
        this.output = output;
        // xunit makes a new instance for each test, so the palette is there before each one
        // begins. Its two keys, 1 and 2, are what {c} and "repeat c" run over; a third colour
        // would change expected names and counts, such as the six templates of the family test.
        Write("art/palette.json", """{ "c": { "1": { "mid": "#1c86f2" }, "2": { "mid": "#ff7a14" } } }""");
    }

    /// <summary>Writes a template, and makes an object from it.</summary>
    private SceneObject Spawn(string text)
    {
        // The file name is the same each time, so a second call in one test replaces the text, and
        // Load has to give the new one. The test with random damage relies on this in each round.
        Write("templates/Test.tpl", text);
        return Templates.Load("Test")!.Spawn();
    }

    /// <summary>
    /// Calm is the default, so a setting that was skipped can't pass for Wild. The template writes
    /// "wild", as case does not matter.
    /// </summary>
    private enum Mood
    {
        Calm,
        Wild,
    }

    /// <summary>A component with settings of all types that a template can set.</summary>
    private sealed class Everything : Component
    {
        public int Count { get; set; }

        /// <summary>
        /// A field among properties, because templates can set both. It begins at 1, so the 0.5
        /// from "SPEED=0.5" shows that the setting was taken and that case is ignored.
        /// </summary>
        public float speed = 1;

        public bool Loud { get; set; }

        public string Text { get; set; } = "";

        public Mood Mood { get; set; }

        public Vector2? Size { get; set; }

        public Color Color { get; set; }

        public List<int> Numbers { get; set; } = [];

        public Vector3[] Places { get; set; } = [];

        /// <summary>
        /// Written as a path, which can only be followed once the objects of the tree exist. That
        /// is why a fault in it is told after those of the other settings.
        /// </summary>
        public SceneObject? Target { get; set; }

        /// <summary>
        /// Paths as well, but the element type asks for a component: "label" gives the TextView on
        /// that object.
        /// </summary>
        public List<TextView> Labels { get; set; } = [];

        public Template? Other { get; set; }

        /// <summary>The object's name, Text and the name of Target, as they were when the component woke.</summary>
        public string AtCreation { get; private set; } = "not created";

        /// <summary>
        /// Notes what is set by the time the component wakes. Without a Target the text ends in a
        /// blank, which the test of the sleeping screen expects.
        /// </summary>
        protected override void OnCreate() =>
            AtCreation = $"{Object.Name} {Text} {(Target == null ? "" : Target.Name)}";
    }

    [Fact]
    public void Settings_of_all_types_are_there_before_the_first_step()
    {
        // In this raw literal \" and \n reach the template reader as two characters each, and it
        // makes a quote and a line break of them. A "#" after a blank begins a comment here, while
        // the one in color=#ff0000 belongs to the value. The two deeper lines below Everything
        // continue its settings.
        var made = Spawn(
            """
            # a comment
            Test tag=3 layer=8 at=1,2,-0.5 scale=2 angle=90   # and another
              + Everything count=7 SPEED=0.5 loud text="two \"words\"\nand a line" mood=wild size=3,4
                  color=#ff0000 numbers=1,2,3 places=1,2|3,4,5
                  target=label labels=label,./deep/label other=prefabs/TEST
              label
                + TextView text=a
              deep inactive
                label
                  + TextView text=b
              "with blanks" layer=9
            """
        );
        var all = made.Require<Everything>();
        // The name of Target is part of it, so links must be made before OnCreate runs. Replace
        // takes off the "(Clone)" that a spawned root has in its name.
        Assert.Equal("Test two \"words\"\nand a line label", all.AtCreation.Replace("(Clone)", ""));
        Assert.Equal(7, all.Count);
        Assert.Equal(0.5f, all.speed);
        Assert.True(all.Loud);
        Assert.Equal(Mood.Wild, all.Mood);
        Assert.Equal(new Vector2(3, 4), all.Size!.Value);
        Assert.Equal([1, 2, 3], all.Numbers);
        // "|" parts the items and "," the coordinates. "1,2" leaves out the third one, which
        // becomes 0.
        Assert.Equal([new Vector3(1, 2, 0), new Vector3(3, 4, 5)], all.Places);
        Assert.Equal(["a", "b"], all.Labels.Select(l => l.Text));
        // "prefabs/TEST" finds Test, since neither the prefix nor the case counts. Same also
        // requires that Load hands out one shared template.
        Assert.Same(Templates.Load("Test"), all.Other);
        Assert.Equal("Test(Clone)", made.Name);
        Assert.Equal("3", made.Tag);
        Assert.Equal(8, made.Layer);
        Assert.Equal(new Vector3(1, 2, -0.5f), made.Position);
        Assert.Equal(90f, made.Angle);
        // A layer passes from parent to child: label has the 8 of the root, while "with blanks"
        // sets its own 9.
        Assert.Equal(8, made.Require("label").Layer);
        Assert.Equal(9, made.Require("with blanks").Layer);
        Assert.False(made.Require("deep").ActiveSelf);
        Assert.Empty(Lines);

        // One object's list grows to four, and the next object must still have three. This fails
        // if spawned objects share a list with the template.
        Templates.Load("Test")!.Spawn().Require<Everything>().Numbers.Add(4);
        Assert.Equal(3, Templates.Load("Test")!.Spawn().Require<Everything>().Numbers.Count);
    }

    /// <summary>{c} stands for the colours of the palette, of which there are two, and {n} for 1 to 3.</summary>
    [Fact]
    public void A_family_is_one_file_and_one_of_its_members_can_have_its_own()
    {
        // Two colours times three numbers make six members. {c} gives the key of a colour and
        // {c.mid} a value from its entry, while {0} names nothing known and stays as written.
        Write(
            "templates/GamePlay/Candy_{c}_{n}.tpl",
            """
            with n=1..3
            Candy_{c}_{n} tag={c}
              + SpriteView sprite=Candy_{c} color={c.mid}
              + TextView text="{n} of {0}"
            """
        );
        // Takes the place of one member instead of adding a seventh, so the count stays at six.
        Write("templates/GamePlay/Candy_1_2.tpl", "Candy_1_2 tag=own");
        Assert.Equal(6, Templates.All.Count);
        // The name is asked for in lower case, but the object has the spelling of the template's
        // text.
        var candy = Templates.Load("Prefabs/Gameplay/candy_2_3")!.Spawn();
        Assert.Equal("Candy_2_3(Clone)", candy.Name);
        Assert.Equal("2", candy.Tag);
        Assert.Equal("Candy_2", candy.Require<SpriteView>().Sprite);
        Assert.Equal(Color.Parse("#ff7a14"), candy.Require<SpriteView>().Color);
        Assert.Equal("3 of {0}", candy.Require<TextView>().Text);
        Assert.Equal("own", Templates.Load("gameplay/Candy_1_2")!.Spawn().Tag);
    }

    [Fact]
    public void A_template_is_used_in_another_with_arguments_and_changes()
    {
        // count and back are arguments with defaults. The path "/text" starts at the root of the
        // badge, even when the badge is used inside another template.
        Write(
            "templates/Badge.tpl",
            """
            with count=1 back=plain
            Badge tag={back}
              + Everything target=/text
              text at=0,1
                + TextView text={count} fontSize=20
            """
        );
        // Below a "use" line, "~" changes a component that is there, the name of a known child
        // changes that child, and a new name such as "extra" adds one. On the line itself count=5
        // fills an argument, while name and scale are no arguments and go to the object. The dots
        // lie at i*10-20, which is -10, 0 and 10.
        var made = Spawn(
            """
            Test
              use Badge
              use badge name=Big count=5 scale=2
                ~ Everything count=3
                text inactive
                  ~ TextView fontSize=40
                extra
              repeat i=1..3
                dot{i} at={i*10-20},0
              repeat c
                sweet{c}
            """
        );
        Assert.Equal(["Badge", "Big", "dot1", "dot2", "dot3", "sweet1", "sweet2"], made.Children.Select(c => c.Name));
        Assert.Equal(new Vector3(10, 0, 0), made.Require("dot3").LocalPosition);
        Assert.Equal("1", made.Require("Badge/text").Require<TextView>().Text);
        var big = made.Require("Big");
        var text = big.Require("text").Require<TextView>();
        // The argument count=5 ends up in the text, and the "~" line gives the component's own
        // Count 3: one word in two roles that must not mix.
        Assert.Equal("5", text.Text);
        Assert.Equal(40f, text.FontSize);
        Assert.False(text.Object.ActiveSelf);
        // The changed "text" and the added "extra"; a change must not make a second "text".
        Assert.Equal(2, big.Children.Count);
        Assert.Equal(3, big.Require<Everything>().Count);
        Assert.Same(big.Require("text"), big.Require<Everything>().Target);
        Assert.Empty(Lines);
    }

    [Fact]
    public void Interface_rectangles_hang_on_their_anchors_and_fill_their_parent_when_nothing_is_said()
    {
        // With this size and its centre at 0, the edges of the canvas lie at 320 and 568 on either
        // side, from which the numbers below follow.
        var canvas = new SceneObject("canvas");
        canvas.AddRect().SetSize(new Vector2(640, 1136));
        Write(
            "templates/Test.tpl",
            """
            Test stretch
              bar topwide margin=10,20,30,0 size=0,80
              button bottomright pos=-50,60,-1 size=100
              inner margin=10,20,30,40
                fills
              plain at=1,2
              icon top
                + ImageView sprite=icon
            """
        );
        Write("art/icon.svg", "<svg viewBox='0 0 60 40'/>");
        var made = Templates.Load("Test")!.Spawn(canvas);
        Assert.Equal(new Vector2(640, 1136), made.Rect!.Size);
        // Margins are left, top, right, bottom: 640 - 10 - 30 = 600. The height is the written 80.
        Assert.Equal(new Vector2(600, 80), Size("bar"));
        Assert.Equal(new Vector2(100, 100), Size("button"));
        // "fills" has no settings and takes all of inner, which is 640 - 10 - 30 wide and 1136 -
        // 20 - 40 high.
        Assert.Equal(new Vector2(600, 1076), Size("inner/fills"));
        // The bottom right corner is at (320, -568), and pos adds -50 and 60 to it. The third
        // number is the depth.
        Assert.Equal(new Vector3(270, -508, -1), made.Require("button").LocalPosition);
        // Uneven margins move the centre: (10 - 30) / 2 = -10 across and (40 - 20) / 2 = 10
        // upwards.
        Assert.Equal(new Vector3(-10, 10, 0), made.Require("inner").LocalPosition);
        // No size is written, so the viewBox of the picture gives it.
        Assert.Equal(new Vector2(60, 40), Size("icon"));
        // "at" makes a plain object, even below a parent that has a rectangle.
        Assert.Null(made.Require("plain").Rect);

        Vector2 Size(string path) => made.Require(path).Rect!.Size;
    }

    [Fact]
    public void Damaged_lines_are_named_and_the_rest_is_made()
    {
        var made = Spawn(
            """
            Test
              + Everything count=many colour=#fff text=ok target=../nobody
              + Nothing
              "open
              use Missing
              good layer=40 sideways
                + TextView text=here
              repeat x
                never
            """
        );
        Assert.Equal("ok", made.Require<Everything>().Text);
        Assert.Equal("here", made.Require("good").Require<TextView>().Text);
        Assert.Equal(
            [
                "templates/Test.tpl:4: the quotes are not closed",
                "templates/Test.tpl:2: Count: \"many\" is no Int32",
                "templates/Test.tpl:2: Everything has no setting \"colour\"",
                "templates/Test.tpl:3: no component \"Nothing\"",
                "templates/Test.tpl:5: no template \"Missing\"",
                "templates/Test.tpl:6: layer: \"40\" is not understood",
                "templates/Test.tpl:6: \"sideways\" is not understood here",
                "templates/Test.tpl:8: no table \"x\" to repeat for",
                "templates/Test.tpl:2: Target: nothing at \"../nobody\"",
            ],
            Lines
        );

        Lines.Clear();
        // The second call gives null again, but adds no second message.
        Assert.Null(Templates.Load("GamePlay/None"));
        Assert.Null(Templates.Load("GamePlay/None"));
        Assert.Equal(["No template \"GamePlay/None\""], Lines);
        // The template uses itself twice, so this passes only if spawning comes to an end.
        Write("templates/Loop.tpl", "Loop\n  use Loop\n  use Loop");
        Assert.Equal("Loop(Clone)", Templates.Load("Loop")!.Spawn().Name);
    }

    [Fact]
    public void No_damage_to_a_file_stops_the_game()
    {
        // Mixes many forms of the syntax so that damage can hit them. "use Other" names a template
        // that was not written, and (5/n) divides by a value that damage can change.
        const string whole = """
            with n=1 c=2
            Test stretch tag={n*2} layer=8 at=1,2 scale=2,2
              + Everything count={n} text="two words" mood=wild size=3,4 color=#ff0000 places=1,2|3,4,5 target=../Test labels=label:TextView
              ~ Everything loud
              repeat i=1..3
                "dot {i}" pos={i*10-(5/n)},0 margin=1,2,3,4
                  + Button click=Close,Board.Add(5)
              use Other n=5
            """;
        // In each round up to five characters go or come.
        const string damages = "{}\"=+~ \n\t#/:.,|9x";
        // A fixed seed repeats the same damage in each run, so a failing round can be found again.
        var random = new Random(5);
        for (var round = 0; round < 400; round++)
        {
            var text = whole.ToCharArray().ToList();
            for (var damage = random.Next(1, 6); damage > 0; damage--)
            {
                var place = random.Next(text.Count);
                if (random.Next(2) == 0)
                    text.RemoveAt(place);
                else
                    text.Insert(place, damages[random.Next(damages.Length)]);
            }

            // There is no assertion, because an exception is the failure. Spawn also needs a
            // template from Load for each damaged text, not null. The step is part of the test, as
            // failures of components come out there.
            EngineObject.Destroy(Spawn(string.Concat(text)));
            Stage.Step();
        }
    }

    private sealed class Speaker : Component
    {
        public string StartSound { get; set; } = "";

        public List<string> Sprites { get; set; } = [];

        /// <summary>
        /// Tells the check that this text names a method, to be found on a component of the same
        /// object.
        /// </summary>
        [Names(NameOf.Method)]
        public string Then { get; set; } = "";

        /// <summary>
        /// Only looked up by its name, so the body can be empty; being private does not hide it
        /// from the check.
        /// </summary>
        private void Answer() { }
    }

    [Fact]
    public void The_check_names_what_does_not_exist()
    {
        Write("art/board/Candy_{c}.svg", "<svg/>");
        Write("sounds/pop.txt", "");
        // Nothing in this file may be reported, not even "nobody.Restart", whose first part is no
        // component of the object.
        Write(
            "templates/Good.tpl",
            """
            Good
              + Speaker startSound=pop sprites=Candy_1,Candy_2 then=Answer
              + Button click=Speaker.Answer,nobody.Restart
            """
        );
        Write(
            "templates/Bad_{c}.tpl",
            """
            Bad_{c}
              + SpriteView sprite=Candy_{c}x
              + Speaker startSound=bang sprites=Candy_1,Candy_3 then=Ask
              + Button click=Speaker.Answer,Speaker.Ask(5)
              +
            """
        );
        // The fault of reading comes first, then five of Bad_1 and two of Bad_2. The others of
        // Bad_2 would have the very same text as those of Bad_1, and each text is listed once.
        Assert.Equal(
            [
                "templates/Bad_{c}.tpl:5: \"+\" needs the name of a component",
                "templates/Bad_{c}.tpl:2: SpriteView.Sprite: no picture \"Candy_1x\"",
                "templates/Bad_{c}.tpl:3: Speaker.StartSound: no sound \"bang\"",
                "templates/Bad_{c}.tpl:3: Speaker.Sprites: no picture \"Candy_3\"",
                "templates/Bad_{c}.tpl:3: Speaker.Then: no component of \"Bad_1\" has a method \"Ask\"",
                "templates/Bad_{c}.tpl:4: Button.Click: nothing has the method \"Speaker.Ask(5)\"",
                "templates/Bad_{c}.tpl:2: SpriteView.Sprite: no picture \"Candy_2x\"",
                "templates/Bad_{c}.tpl:3: Speaker.Then: no component of \"Bad_2\" has a method \"Ask\"",
            ],
            TemplateCheck.Run().Select(f => f.ToString())
        );
    }

    [Fact]
    public void A_screen_stored_inactive_sleeps_until_its_opener_wakes_it()
    {
        var screen = Spawn("Test inactive\n  child\n    + Everything");
        var part = screen.Require("child").Require<Everything>();
        // The child itself is not marked inactive, but sleeps because its root does. So the opener
        // can still set Text before OnCreate reads it.
        Assert.Equal("not created", part.AtCreation);
        part.Text = "from the opener";
        screen.SetActive(true);
        Assert.Equal("child from the opener ", part.AtCreation);
        Assert.True(Templates.Load("Test")!.Spawn(active: true).ActiveInTree);

        var parent = new SceneObject("parent")
        {
            LocalPosition = new Vector3(5, 0, 0),
            LocalScale = new Vector3(2, 2, 1),
        };
        // The template has no place of its own, so it lies at the parent's origin, 5. With
        // keepWorldTransform it stays at 0 in the world, whatever the parent's place and scale.
        Assert.Equal(new Vector3(5, 0, 0), Templates.Load("Test")!.Spawn(parent).Position);
        Assert.Equal(new Vector3(0, 0, 0), Templates.Load("Test")!.Spawn(parent, keepWorldTransform: true).Position);
    }

    [Fact]
    public void A_copy_has_the_present_look_and_its_own_references()
    {
        var made = Spawn(
            """
            Test tag=1
              + Everything target=label labels=label numbers=1
              label
                + TextView text=before
            """
        );
        // These changes come after spawning, so a copy made from the template's text instead of
        // the present object would miss them.
        made.Tag = "2";
        made.Require("label").Require<TextView>().Text = "now";
        made.Require("label").SetActive(false);
        _ = new SceneObject("new", made);
        var outside = new SceneObject("outside");
        made.Name = "renamed";

        var copy = made.Copy(outside);
        var part = copy.Require<Everything>();
        Assert.Equal("renamed(Clone)", copy.Name);
        Assert.Equal("2", copy.Tag);
        Assert.Equal(2, copy.Children.Count);
        Assert.Equal("now", copy.Require("label").Require<TextView>().Text);
        Assert.False(copy.Require("label").ActiveInTree);
        // References within the copied tree must lead to the counterparts in the copy, not back to
        // the original.
        Assert.Same(copy.Require("label"), part.Target);
        Assert.Same(copy.Require("label").Require<TextView>(), part.Labels[0]);
        part.Numbers.Add(2);
        Assert.Single(made.Require<Everything>().Numbers);
        // This object is not below the copied one and has no counterpart, so the copy keeps the
        // same reference.
        made.Require<Everything>().Target = outside;
        Assert.Same(outside, made.Copy().Require<Everything>().Target);
    }

    /// <summary>Two of its settings can't be copied to an object that sleeps.</summary>
    private sealed class Awkward : Component
    {
        private int[]? made;

        public int Number { get; set; }

        /// <summary>Another name for the number; there is none below 0.</summary>
        public int Choice
        {
            // With Number at its default 0 this reads -1, a value that its own setter refuses with
            // an exception.
            get => Number - 1;
            set => Number = value >= 0 ? value + 1 : throw new ArgumentOutOfRangeException(nameof(value));
        }

        /// <summary>Only known once awake.</summary>
        public int Count
        {
            // Needs the array that OnCreate makes: awake it reads 3, but setting it on a sleeping
            // copy throws.
            get => made!.Length;
            set => made![0] = value;
        }

        protected override void OnCreate() => made = new int[3];
    }

    [Fact]
    public void Values_that_a_sleeping_copy_cannot_take_do_not_spoil_it()
    {
        var original = new SceneObject("original");
        original.Add<Awkward>();
        original.Add<Everything>().Text = "whole";
        Assert.Equal("whole", original.Copy().Require<Everything>().Text);
        // Copying itself does not throw; the failure is kept until the next step and names the
        // component and its setting.
        var fault = Assert.Throws<InvalidOperationException>(() => Stage.Step());
        Assert.Contains("Awkward.Count", fault.Message);
    }

    private sealed class Unmakeable : Component
    {
        /// <summary>
        /// Throws before a component exists, so the template's target=label has nothing to be set
        /// on.
        /// </summary>
        public Unmakeable() => throw new InvalidOperationException("no such component today");

        public SceneObject? Target { get; set; }
    }

    [Fact]
    public void A_component_that_cannot_be_made_is_told_once()
    {
        List<string> told = [];
        // Kept in a variable, so that the same delegate can be taken off again below.
        Action<LogLevel, string> listen = (_, text) => told.Add(text);
        Log.Written += listen;
        Spawn(
            """
            Test
              + Unmakeable target=label
              label
            """
        );
        Log.Written -= listen;
        // Single demands exactly one message that names the component and returns it. That message
        // must also hold the constructor's own words.
        Assert.Contains(
            "no such component today",
            Assert.Single(told, text => text.Contains(nameof(Unmakeable), StringComparison.Ordinal))
        );
        Assert.Throws<InvalidOperationException>(() => Stage.Step());
    }

    [Fact]
    public void A_level_full_of_objects_is_made_in_a_moment()
    {
        Write(
            "templates/Candy_{c}.tpl",
            """
            Candy_{c} tag={c} layer=8
              + SpriteView sprite=Candy_{c} sortingOrder=2
              + Everything count=1 text=hello size=1,1 target=badge
              badge inactive at=0.2,-0.2,-0.01
                + TextView text=+0 fontSize=0.3 color=#ffffff
                + SpriteView sprite=badge
            """
        );
        // The best of several runs, with room for a busy machine: the benchmark measures, this notices a disaster.
        var best = double.MaxValue;
        for (var run = 0; run < 5; run++)
        {
            var clock = Stopwatch.StartNew();
            // Each round makes a candy and its badge, so 750 rounds give the 1,500 objects. The
            // index switches between the two colours.
            for (var i = 0; i < 750; i++)
                Templates.Load("Prefabs/Candy_" + (i % 2 + 1))!.Spawn();
            // The fastest run counts, so the cost of first loading and compiling in run one does
            // not decide.
            best = Math.Min(best, clock.Elapsed.TotalMilliseconds);
        }

        output.WriteLine($"1,500 objects: {best:0.0} ms");
        Assert.True(best < 300, $"took {best} ms");
    }
}
