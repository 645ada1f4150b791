/*
 * Writes small template files, makes objects from them and reads the resulting tree and
 * components, so that the template language is tested from its text to the living object. Most
 * tests go through Spawn of the base class, which writes the text as the template Test and loads
 * it under that name. Templates that Test uses, and pictures it shows, are written before it is
 * spawned. Everything, the component of the base class, keeps in AtCreation what it knew when it
 * woke, which shows whether settings came before or after OnCreate.
 */
using System.Diagnostics;
using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// What a template can say: settings of all types, families of files, other templates in it, and places in the
/// interface.
/// </summary>
public sealed class TemplateTests : TemplateTest
{
    [Fact]
    public void Settings_of_all_types_are_there_before_the_first_step()
    {
        // The text packs many rules together. SPEED finds the field speed, so case does not
        // matter; loud without a value means true; a bar parts the places and commas their
        // numbers. The target and the labels stand below the component that names them, so
        // references can be resolved only once the whole tree exists.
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
        // The component had its text and its target already when it woke.
        Assert.Equal("Test two \"words\"\nand a line label", all.AtCreation.Replace("(Clone)", ""));
        Assert.Equal(7, all.Count);
        Assert.Equal(0.5f, all.speed);
        Assert.True(all.Loud);
        Assert.Equal(Mood.Wild, all.Mood);
        Assert.Equal(new Vector2(3, 4), all.Size!.Value);
        Assert.Equal([1, 2, 3], all.Numbers);
        // The first place gives two numbers, 1,2, and its Z becomes 0.
        Assert.Equal([new Vector3(1, 2, 0), new Vector3(3, 4, 5)], all.Places);
        Assert.Equal(["a", "b"], all.Labels.Select(l => l.Text));
        // The setting was prefabs/TEST: the prefix and the case are ignored, and loading twice
        // yields the same template object.
        Assert.Same(Templates.Load("Test"), all.Other);

        // Objects have settings, too. The layer holds for all below, unless they have their own.
        Assert.Equal("Test(Clone)", made.Name);
        Assert.Equal("3", made.Tag);
        Assert.Equal(8, made.Layer);
        Assert.Equal(new Vector3(1, 2, -0.5f), made.Position);
        Assert.Equal(90f, made.Angle);
        // The label names no layer and takes 8 from the root, while the quoted object below sets
        // its own 9.
        Assert.Equal(8, made.Require("label").Layer);
        Assert.Equal(9, made.Require("with blanks").Layer);
        Assert.False(made.Require("deep").ActiveSelf);
        Assert.Empty(Lines);

        // Each object has a list of its own.
        Templates.Load("Test")!.Spawn().Require<Everything>().Numbers.Add(4);
        // The 4 was added to the list of another copy. A list shared with the template would now
        // count four.
        Assert.Equal(3, Templates.Load("Test")!.Spawn().Require<Everything>().Numbers.Count);
    }

    /// <summary>A line that begins with a setting carries on the one above, however far in it stands.</summary>
    [Fact]
    public void What_stands_below_a_carried_on_line_is_not_lost()
    {
        // Both tag=3 and at=1,2 belong to Test although they stand at different depths. The label,
        // deeper still, must therefore become a child of Test, and text=a must reach the TextView
        // above it.
        var made = Spawn(
            """
            Test
              tag=3
                at=1,2
                  label
                    + TextView
                      text=a
            """
        );
        Assert.Equal("3", made.Tag);
        Assert.Equal(new Vector3(1, 2, 0), made.Position);
        Assert.Equal("a", made.Require("label").Require<TextView>().Text);
    }

    /// <summary>{c} stands for the colours of the palette, of which there are two, and {n} for 1 to 3.</summary>
    [Fact]
    public void A_family_is_one_file_and_one_of_its_members_can_have_its_own()
    {
        Write(
            "templates/GamePlay/Candy_{c}_{n}.tpl",
            """
            with n=1..3
            Candy_{c}_{n} tag={c}
              + SpriteView sprite=Candy_{c} color={c.mid}
              + TextView text="{n} of {0}"
            """
        );
        Write("templates/GamePlay/Candy_1_2.tpl", "Candy_1_2 tag=own");
        // Two colours times three numbers make 6. The file for Candy_1_2 takes the place of that
        // member and does not add a seventh.
        Assert.Equal(6, Templates.All.Count);
        // The name is found in spite of the prefix Prefabs and the different case of folder and
        // file.
        var candy = Templates.Load("Prefabs/Gameplay/candy_2_3")!.Spawn();
        Assert.Equal("Candy_2_3(Clone)", candy.Name);
        Assert.Equal("2", candy.Tag);
        Assert.Equal("Candy_2", candy.Require<SpriteView>().Sprite);
        // {c.mid} reads the entry mid of colour 2 in the palette that the base class wrote.
        Assert.Equal(Color.Parse("#ff7a14"), candy.Require<SpriteView>().Color);
        // {n} became 3, but {0} is no parameter of the file and stays in the text as it is.
        Assert.Equal("3 of {0}", candy.Require<TextView>().Text);
        Assert.Equal("own", Templates.Load("gameplay/Candy_1_2")!.Spawn().Tag);
    }

    [Fact]
    public void A_template_is_used_in_another_with_arguments_and_changes()
    {
        // The values after with are defaults that a use can replace. The slash in /text starts at
        // the root of the badge, even when the badge hangs in another template.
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
        // In the second use, count=5 is an argument that fills {count}, while count=3 after the ~
        // changes a setting of the component already there. The line text finds the badge's own
        // child and alters it; extra matches none and is added.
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
        // Children keep the order of the lines. A repeat over c runs through the two colours of
        // the palette.
        Assert.Equal(["Badge", "Big", "dot1", "dot2", "dot3", "sweet1", "sweet2"], made.Children.Select(c => c.Name));
        // For i=3 the sum is 3*10-20 = 10.
        Assert.Equal(new Vector3(10, 0, 0), made.Require("dot3").LocalPosition);
        Assert.Equal("1", made.Require("Badge/text").Require<TextView>().Text);
        var big = made.Require("Big");
        var text = big.Require("text").Require<TextView>();
        // The ~ line named only fontSize, so the text filled in by the argument survives.
        Assert.Equal("5", text.Text);
        Assert.Equal(40f, text.FontSize);
        Assert.False(text.Object.ActiveSelf);
        // These are text and extra; a second text would make it three.
        Assert.Equal(2, big.Children.Count);
        Assert.Equal(3, big.Require<Everything>().Count);
        Assert.Same(big.Require("text"), big.Require<Everything>().Target);
        Assert.Empty(Lines);
    }

    [Fact]
    public void Interface_rectangles_hang_on_their_anchors_and_fill_their_parent_when_nothing_is_said()
    {
        // The canvas gives the numbers to reckon with: its centre is 320 from the sides and 568
        // from top and bottom.
        var canvas = new SceneObject("canvas");
        canvas.GetOrAddRect().SetSize(new Vector2(640, 1136));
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
        // Margins go left, top, right, bottom: 640-10-30 = 600 wide, with the height of 80 taken
        // from size.
        Assert.Equal(new Vector2(600, 80), Size("bar"));
        Assert.Equal(new Vector2(100, 100), Size("button"));
        // The child fills inner, which is 640-10-30 by 1136-20-40.
        Assert.Equal(new Vector2(600, 1076), Size("inner/fills"));
        // The bottom right corner lies at (320, -568) from the centre, and pos adds (-50, 60).
        Assert.Equal(new Vector3(270, -508, -1), made.Require("button").LocalPosition);
        // The unequal margins move the middle: (10-30)/2 = -10 across and (40-20)/2 = 10 up.
        Assert.Equal(new Vector3(-10, 10, 0), made.Require("inner").LocalPosition);
        // The template gives the icon no size, so these numbers come from the viewBox of the
        // picture.
        Assert.Equal(new Vector2(60, 40), Size("icon"));
        // An object placed with at, and without any word for the interface, gets no rectangle even
        // below one that has it.
        Assert.Null(made.Require("plain").Rect);

        Vector2 Size(string path) => made.Require(path).Rect!.Size;
    }

    [Fact]
    public void A_screen_stored_inactive_sleeps_until_its_opener_wakes_it()
    {
        var screen = Spawn("Test inactive\n  child\n    + Everything");
        var part = screen.Require("child").Require<Everything>();
        // The component exists but has not woken, because an object above it is inactive. That
        // leaves time to set Text, which OnCreate then reads.
        Assert.Equal("not created", part.AtCreation);
        part.Text = "from the opener";
        screen.SetActive(true);
        // The blank at the end is right: there is no target, and its name is written as nothing.
        Assert.Equal("child from the opener ", part.AtCreation);
        Assert.True(Templates.Load("Test")!.Spawn(active: true).ActiveInTree);

        var parent = new SceneObject("parent")
        {
            LocalPosition = new Vector3(5, 0, 0),
            LocalScale = new Vector3(2, 2, 1),
        };
        // Without the flag, the template's position of zero counts from the parent and lands on 5.
        // With it, the copy stays at zero in the world.
        Assert.Equal(new Vector3(5, 0, 0), Templates.Load("Test")!.Spawn(parent).Position);
        Assert.Equal(new Vector3(0, 0, 0), Templates.Load("Test")!.Spawn(parent, keepWorldTransform: true).Position);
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
        // Each has a badge, so that 1,500 objects are made. The best of several runs counts, with room for a busy
        // machine: the benchmark measures, this notices a disaster.
        const int sweets = 750;
        var best = double.MaxValue;
        for (var run = 0; run < 5; run++)
        {
            var clock = Stopwatch.StartNew();
            // The remainder alternates between Candy_1 and Candy_2. Nothing is destroyed between
            // runs, so later runs work in a fuller scene.
            for (var i = 0; i < sweets; i++)
                Templates.Load("Prefabs/Candy_" + (i % 2 + 1))!.Spawn();
            best = Math.Min(best, clock.Elapsed.TotalMilliseconds);
        }

        Assert.True(best < 300, $"took {best} ms");
    }
}
