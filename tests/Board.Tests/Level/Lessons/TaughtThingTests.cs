using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Tools.LevelWorkshop;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>Each thing on the boards is explained somewhere, and what the game explains is there.</summary>
public sealed class TaughtThingTests : StageTest
{
    [Fact]
    public void Each_thing_has_a_picture_and_a_lesson()
    {
        var lessons = LessonTopic.FirstLevels();
        Assert.All(LessonTopic.All, thing =>
            Assert.True(
                PictureCatalog.Exists(thing.Picture) && lessons.ContainsKey(thing.Lesson),
                $"{thing.Picture} {thing.Lesson}"
            )
        );
    }

    /// <summary>Players would meet something that nobody has explained to them.</summary>
    [Fact]
    public void No_level_of_the_road_has_a_thing_before_its_lesson()
    {
        var firstLevels = LessonTopic.FirstLevels();
        List<string> tooEarly = [];
        for (var number = 1; File.Exists(FileOf(number)); number++)
        {
            var level = new LevelDocument(XDocument.Load(FileOf(number)));
            var untaught = LessonTopic.In(level).Where(thing => firstLevels[thing.Lesson] > number);
            tooEarly.AddRange(
                untaught.Select(thing =>
                    $"Level {number} has {thing.Picture}, but {thing.Lesson} comes in level {firstLevels[thing.Lesson]}"
                )
            );
        }

        Assert.True(tooEarly.Count == 0, string.Join('\n', tooEarly));

        static string FileOf(int number) => ContentFolder.At($"levels/Level-{number}.xml");
    }

    /// <summary>
    /// Tips name the levels before which they are shown. When a level changes, its tips are easily forgotten.
    /// </summary>
    [Fact]
    public void The_loading_screen_explains_what_the_level_has()
    {
        var hints = GameData.Load<GameTips>("LoadingHints")!.All;
        // The pages of "How to play" are about the game as a whole, and fit every level.
        var pages = hints.Where(hint => hint.PageInHowToPlay >= 0).Select(page => page.Picture).ToHashSet();
        var tips = hints
            .Where(hint => !pages.Contains(hint.Picture))
            .SelectMany(
                tip => tip.Levels.Split(',', StringSplitOptions.RemoveEmptyEntries),
                (tip, level) => (Level: level.ToIntOrDefault(0), Picture: tip.Picture)
            );
        var wrong = tips.Where(one => !Tips.For(one.Level).Exists(tip => tip.Picture == one.Picture))
            .Select(one => $"Level {one.Level}: {one.Picture}")
            .ToList();
        Assert.True(
            wrong.Count == 0,
            $"These levels don't have what their tip shows, or it is taught later. Start the level workshop without a number.\n{string.Join('\n', wrong)}"
        );
    }
}
