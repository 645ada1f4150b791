/*
 * Checks what happens to templates that are damaged, missing or lead nowhere. Faults show up in
 * three ways: as messages in Lines, in the order in which they were told, as results of
 * TemplateCheck.Run, which looks through the written files without a Spawn, and as an exception
 * from Stage.Step when a component failed. Spawn, Write and Lines are inherited. Speaker and
 * Unmakeable are named in the template texts, so their names and members must agree with those
 * strings.
 */
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// A damaged template never stops the game: each fault is told with its line, and the rest is made.
/// </summary>
public sealed class TemplateFaultTests : TemplateTest
{
    [Fact]
    public void Damaged_lines_are_named_and_the_rest_is_made()
    {
        // Lines count from 1, with "Test" as the first. Good settings stand beside bad ones on
        // purpose: text=ok must survive the three faults of its own line.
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
        // Two settings of "good" are refused, yet the object and what lies below it are made.
        Assert.Equal("here", made.Require("good").Require<TextView>().Text);
        // First all lines are read, then the objects made, and at last linked with each other.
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
        // Asked for twice, since a missing template is to be told only the first time. Clearing
        // Lines before keeps the earlier faults out of the count.
        Assert.Null(Templates.Load("GamePlay/None"));
        Assert.Null(Templates.Load("GamePlay/None"));
        Assert.Equal(["No template \"GamePlay/None\""], Lines);
        // Each Loop asks for two more, so without a limit this would never return.
        Write("templates/Loop.tpl", "Loop\n  use Loop\n  use Loop");
        Assert.Equal("Loop(Clone)", Templates.Load("Loop")!.Spawn().Name);
    }

    [Fact]
    public void No_damage_to_a_file_stops_the_game()
    {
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
        var random = new Random(5);
        for (var round = 0; round < 400; round++)
        {
            var text = whole.ToCharArray().ToList();
            // The upper bound of Next is exclusive, which gives one to five changes.
            for (var damage = random.Next(1, 6); damage > 0; damage--)
            {
                var place = random.Next(text.Count);
                if (random.Next(2) == 0)
                    text.RemoveAt(place);
                else
                    text.Insert(place, damages[random.Next(damages.Length)]);
            }

            // Passes if nothing throws. Destroying each object before the step keeps the 400
            // rounds from piling up in the scene.
            EngineObject.Destroy(Spawn(string.Concat(text)));
            Stage.Step();
        }
    }

    [Fact]
    public void The_check_names_what_does_not_exist()
    {
        // Stands for Candy_1 and Candy_2, as the palette has two colours. Candy_3 and the names
        // with an "x" therefore have no picture.
        Write("art/board/Candy_{c}.svg", "<svg/>");
        Write("sounds/pop.txt", "");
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
        // Bad_{c} is checked once for each colour. The missing sound "bang" reads the same for
        // both and is listed once, while "Candy_1x" and "Candy_2x" differ and are both listed.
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
    public void A_component_that_cannot_be_made_is_told_once()
    {
        List<string> told = [];
        Action<LogLevel, string> listen = (_, text) => told.Add(text);
        Log.Written += listen;
        Spawn(
            """
            Test
              + Unmakeable target=label
              label
            """
        );
        // Taken off before the step below, so only messages from spawning are counted.
        Log.Written -= listen;
        Assert.Contains(
            "no such component today",
            Assert.Single(told, text => text.Contains(nameof(Unmakeable), StringComparison.Ordinal))
        );
        // The log alone is not enough: the next step must also throw, so that the failure can't go
        // unnoticed in a test.
        Assert.Throws<InvalidOperationException>(() => Stage.Step());
    }

    private sealed class Unmakeable : Component
    {
        public Unmakeable() => throw new InvalidOperationException("no such component today");

        /// <summary>
        /// Gives the template a setting to link, although there will be no component to take it.
        /// </summary>
        public SceneObject? Target { get; set; }
    }

    /// <summary>Its settings name a sound, pictures and a method.</summary>
    private sealed class Speaker : Component
    {
        public string StartSound { get; set; } = "";

        public List<string> Sprites { get; set; } = [];

        /// <summary>
        /// StartSound and Sprites are checked without such a mark; a method's name needs it.
        /// </summary>
        [Names(NameOf.Method)]
        public string Then { get; set; } = "";

        /// <summary>
        /// Never called here. The check finds it by the text "Answer", so renaming it would make
        /// Good.tpl faulty.
        /// </summary>
        private void Answer() { }
    }
}
