/*
 * Checks how one scene gives way to the next, and under which paths resource texts are found. The
 * tests write small content files, ask for them by name and look at the stage, at the noted steps
 * or at the logged lines. Loading a scene only places a request, which a later frame carries out,
 * so the tests step the stage before they look.
 */
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Scenes are templates that take the place of each other; resources are texts that are found by their path.
/// </summary>
public sealed class SceneAndResourceTests : ContentTest
{
    /// <summary>
    /// Static, because the announcers are made from templates and the test holds no reference to
    /// them. A test that compares it has to clear it first.
    /// </summary>
    private static readonly List<string> Steps = [];

    private sealed class Announcer : Component
    {
        public string LooksFor { get; set; } = "";

        /// <summary>
        /// Looks for another object while waking. In the second scene "a" and "b" see each other,
        /// which works only if the whole tree is there before the first component wakes.
        /// </summary>
        protected override void OnCreate() =>
            Steps.Add($"{Object.Name} created{(Stage.Current.Find(LooksFor) == null ? "" : ", sees " + LooksFor)}");

        protected override void OnStart() => Steps.Add(Object.Name + " started");

        protected override void OnDestroy() => Steps.Add(Object.Name + " destroyed");
    }

    [Fact]
    public void A_tap_that_opens_a_scene_ends_in_the_old_one()
    {
        Write("templates/Scenes/First.tpl", "First");
        Stage.Service<InputService>().Press(1, default);
        // The tap is handled during the first step. The old scene stays for the rest of that
        // frame, and the new one is there after the second.
        Touches.Down += _ => Scenes.Load("First");
        Stage.Step();
        Assert.Null(Stage.Find("First"));
        Stage.Step();
        Assert.NotNull(Stage.Find("First"));
    }

    [Fact]
    public void A_scene_takes_the_place_of_the_old_one()
    {
        Write(
            "templates/Scenes/First.tpl",
            """
            First
              + Announcer
              group
                music survives
                  + Announcer
            """
        );
        Write(
            "templates/Scenes/Second.tpl",
            """
            Second
              a
                + Announcer looksFor=b
              b
                + Announcer looksFor=a
            """
        );
        Steps.Clear();
        // The next frame makes the objects of the scene, and the one after it starts them. Capital letters do not
        // matter.
        Scenes.Load("first");
        Stage.Step();
        Stage.Step();
        Scenes.Load("Second");
        Stage.Step();
        Stage.Step();
        // Objects wake and start from the top of the tree down, and the old scene goes before the
        // new one wakes. The surviving "music" is neither destroyed nor made again.
        Assert.Equal(
            [
                "First created",
                "music created",
                "First started",
                "music started",
                "First destroyed",
                "a created, sees b",
                "b created, sees a",
                "a started",
                "b started",
            ],
            Steps
        );
        // What survives now stands directly below the root, without the group that held it.
        Assert.Equal(["music", "Second"], Stage.Root.Children.Select(c => c.Name));

        // A scene that does not exist leaves the present one.
        Scenes.Load("Third");
        Stage.Step();
        Assert.True(Stage.Find("Second/a") != null);
        Assert.Equal(["No template \"Scenes/Third\""], Lines);
    }

    [Theory]
    [InlineData("levels/event/Level-1_.xml", "event 1")]
    [InlineData("Levels/Event/level-1_", "event 1")]
    [InlineData("event/Level-1_", "event 1")]
    [InlineData("DataFiles/LevelData", "data")]
    [InlineData("Locales/strings-EN", "english")]
    [InlineData("../secret", null)]
    [InlineData("secret", null)]
    public void Resources_are_found_by_path(string path, string? text)
    {
        Write("levels/event/Level-1_.xml", "event 1");
        Write("data/DataFiles/LevelData.xml", "data");
        Write("strings/Locales/Strings-en.xml", "english");
        Write("secret.txt", "secret");
        Assert.Equal(text, Resources.ReadText(path));
        // A text that is not found gives null and one logged line, not an exception. Letter case,
        // the ending and the leading "levels", "data" or "strings" folder may differ or be left
        // out.
        Assert.Equal(text is null ? 1 : 0, Lines.Count);
        // The path comes back as the file is written on disk, not as it was asked for.
        Assert.Equal(["levels/event/Level-1_.xml"], Resources.FilesIn("Levels"));
    }
}
