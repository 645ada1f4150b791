using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// Rings, rockets, teleports and other things with settings of their own: what the designer has left open is filled
/// in, and what the game could not read is left out.
/// </summary>
public sealed class SavedThingTests : EditorTest
{
    /// <summary>
    /// Directions are 1 up, 2 right, 3 down, 4 left. The game repeats the last one for all boxes that follow.
    /// </summary>
    /// <param name="before">What the file said before.</param>
    /// <param name="given">What the designer chooses for each box; "." for nothing.</param>
    [Theory]
    [InlineData("", ".4..", "1,4,1")]
    [InlineData("", "..", "1")]
    [InlineData("3", "....", "3,3,3,3")]
    public void Rocket_boxes_without_a_direction_fly_up(string before, string given, string saved)
    {
        Open("1");
        foreach (var (box, _) in given.Index())
            Place(LevelId.RocketBoxes + box, 4, box);
        if (before.Length > 0)
        {
            var level = Saved();
            level.SetElementValue("rocketDirection", before);
            level.Save(FileOf("1"));
            Editor.Session.Load();
        }

        foreach (var (box, number) in given.Index().Where(one => one.Item != '.'))
            Editor.Level.RocketBoxDirections[box] = (RocketDirection)(number - '0');
        Assert.Equal(saved, Value(Saved(), "rocketDirection"));
    }

    /// <summary>
    /// A ring gets a colour when its window is left by "Back", and also when the whole program is closed.
    /// </summary>
    [Theory]
    [InlineData(EditorWindowId.IceCakes, "RingColourId")]
    [InlineData(EditorWindowId.SlottedBombs, "newRingColourId")]
    public void A_ring_whose_colours_are_still_to_be_chosen_can_be_read(EditorWindowId screen, string element)
    {
        var editor = Open("1");
        editor.Open(screen);
        Stage.Step();
        editor.Level.HasIceCakes = editor.Level.HasSlottedBombs = true;
        RingSettings ring = screen == EditorWindowId.IceCakes ? editor.Level.IceCakes[0] : editor.Level.SlottedBombs[0];
        ring.Row = ring.Column = ring.Shape = ring.Width = "1";
        Assert.Equal("1", Value(Saved(), element));
        Assert.DoesNotContain("FAULT", ReadByGame());
    }

    /// <summary>
    /// Each bomb of a ring has a colour and a count. There may be fewer bombs than the ring has places, as in levels of
    /// the road, but not more. Otherwise one bomb is saved.
    /// </summary>
    [Theory]
    [InlineData("1,2,3,4,5", "3,3,3,2,2", true)]
    [InlineData("1,2,3,4,5,6,7", "1,1,1,1,1,1,1", false)]
    [InlineData("1/2", "5/5", true)]
    [InlineData("1,2,3", "5,5", false)]
    [InlineData("1,x", "5,5", false)]
    public void A_ring_keeps_what_was_typed_for_its_bombs(string colours, string counts, bool isKept)
    {
        var editor = Open("1");
        editor.Open(EditorWindowId.IceCakes);
        Stage.Step();
        editor.Level.HasIceCakes = true;
        var ring = editor.Level.IceCakes[0];
        ring.Row = ring.Column = ring.Shape = ring.Width = "1";
        ring.BombColours = colours;
        ring.BombCounts = counts;
        var level = Saved();
        Assert.Equal(isKept ? colours.Replace('/', ',') : "1", Value(level, "RingColourId"));
        Assert.Equal(isKept ? counts.Replace('/', ',') : "1", Value(level, "RingColourCount"));
    }

    /// <summary>
    /// Five cells in a row are marked as ends of teleports. Two that follow each other are a pair, here and in the
    /// file.
    /// </summary>
    /// <param name="taken">The columns from which marks are taken away again.</param>
    [Theory]
    [InlineData("1", "0_2;0_3;0_4", "Saved without\nteleport 0,0 has lost its other end")]
    [InlineData("13", "0_4", "Saved without\nteleport 0,0 has lost its other end\nteleport 0,2 has lost its other end")]
    [InlineData("01", "0_2;0_3;0_4", "")]
    // The last mark still waits for its partner.
    [InlineData("", "0_0;0_1;0_2;0_3;0_4", "")]
    public void A_teleport_that_has_lost_an_end_takes_none_of_another(string taken, string saved, string told)
    {
        var editor = Open("1");
        Pick(PaletteIds.Teleport);
        for (var column = 0; column < 5; column++)
            Tap(Cell(0, column));
        foreach (var column in taken)
            Tap(Cell(0, column - '0'));
        Assert.Equal(saved, Value(Saved(), "teleportBlocks"));
        Stage.Step();
        Assert.Equal(
            told,
            Texts(editor.Object).FirstOrDefault(text => text.StartsWith("Saved without", StringComparison.Ordinal), "")
        );
    }

    [Fact]
    public void Objects_outside_a_smaller_board_are_kept_but_not_saved()
    {
        var editor = Open("1");
        // An area and a teleport reach into the last row.
        var area = editor.Level.PositiveAreas[0];
        area.Row = "7";
        area.Column = "0";
        area.Width = area.Height = "2";
        editor.Level.TeleportEnds.AddRange([(0, 0), (8, 8), (0, 2), (7, 2)]);
        Assert.Equal("7", Value(Saved(), "posAreaX"));

        editor.Board.RemoveRow();
        var level = Saved();
        Assert.Equal("none", Value(level, "posAreaX"));
        Assert.Equal("0_2;7_2", Value(level, "teleportBlocks"));
        Assert.Equal("7", area.Row);
        Stage.Step();
        Assert.Contains(
            "Saved without"
                + "\nteleport 0,0 to 8,8 sticks out of the board"
                + "\nposArea at 7,0 sticks out of the board",
            Texts(editor.Object)
        );
        Press("Ok");
        AssertNothingIsSaid();
    }

    /// <summary>The game refuses most things that stick out of the board, but it cuts birds at the edge.</summary>
    /// <param name="switchedOn">The setting for things of this kind.</param>
    /// <param name="list">Where the editor has them.</param>
    /// <param name="element">Where the file has their rows.</param>
    [Theory]
    [InlineData(nameof(EditorLevel.HasIceCakes), nameof(EditorLevel.IceCakes), "RingBlockX", false)]
    [InlineData(nameof(EditorLevel.HasSlottedBombs), nameof(EditorLevel.SlottedBombs), "newRingBlockX", false)]
    [InlineData(nameof(EditorLevel.HasHoneycombs), nameof(EditorLevel.Honeycombs), "ShapedHCBlockX", false)]
    [InlineData(nameof(EditorLevel.HasJamPlates), nameof(EditorLevel.JamPlates), "JamSliceBlockX", false)]
    [InlineData(nameof(EditorLevel.HasBossRockets), nameof(EditorLevel.BossRockets), "bearsBlockX", false)]
    [InlineData(nameof(EditorLevel.HasBirds), nameof(EditorLevel.Birds), "PrincessBlockX", true)]
    public void What_sticks_out_of_the_board_is_saved_only_if_the_game_can_read_it(
        string switchedOn,
        string list,
        string element,
        bool isSaved
    )
    {
        // In row 6 it fits, in row 8 it sticks out.
        Assert.Equal("6", SaveInRow("6"));
        BeginAnew();
        File.Delete(FileOf("1"));
        Assert.Equal(isSaved ? "8" : "none", SaveInRow("8"));

        string SaveInRow(string row)
        {
            var editor = Open("1");
            typeof(EditorLevel).GetField(switchedOn)!.SetValue(editor.Level, true);
            var things = (IEnumerable<LargeObject>)typeof(EditorLevel).GetField(list)!.GetValue(editor.Level)!;
            var thing = things.First();
            thing.Row = row;
            thing.Column = "2";
            // Not all kinds have all of these.
            Set(thing, "Shape", "1");
            Set(thing, "Width", "1");
            Set(thing, "Colour", "1");
            Set(thing, "Count", "1");
            Set(thing, "BombColours", "1,2,3,4");
            Set(thing, "BombCounts", "1,1,1,1");
            var saved = Value(Saved(), element);
            Assert.DoesNotContain("FAULT", ReadByGame());
            return saved;
        }

        static void Set(LargeObject thing, string name, string text) =>
            thing.GetType().GetField(name)?.SetValue(thing, text);
    }
}
