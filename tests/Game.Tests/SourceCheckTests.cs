/*
 * Runs SourceCheck twice: over the game's own folder, where it must find nothing, and over a small
 * class held as text, where it must find each kind of test for null that it knows. The second test
 * guards the first, since a check gone blind would find nothing either.
 */
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>The check of the game's code for tests that take destroyed objects for alive.</summary>
public sealed class SourceCheckTests
{
    [Fact]
    public void The_game_tests_engine_objects_only_in_ways_that_see_destroyed_ones()
    {
        var found = SourceCheck.CheckFolder(SourceCheck.Folder());
        // The faults are joined into the message, so a failure names the file, line and sign of
        // each.
        Assert.True(found.Count == 0, string.Join('\n', found));
    }

    [Fact]
    public void The_check_sees_every_way_of_asking()
    {
        // T counts as an engine object only through its constraint to Component.
        const string source = """
            using Pelloria.Engine;
            class Part : Component
            {
                static Part? instance;
                string? text;
                void Try<T>(T? given, SceneObject? target) where T : Component
                {
                    target?.SetActive(true);
                    var a = given ?? null;
                    instance ??= this;
                    if (instance is null || target is not null || instance is { Enabled: true }) return;
                    // From here on nothing is wrong: texts are no engine objects, and Find returns no destroyed ones.
                    if (target == null || Object.Find("a") is { } child || text is null) return;
                    text?.Trim();
                    _ = text ?? instance!.text;
                }
            }
            """;
        // Lines count from the literal's first using as 1, so a line added near the top shifts the
        // expected numbers.
        var found = SourceCheck.Check([("Part.cs", source)]);
        // Line and sign of each fault, without the file's name before them and the advice after them.
        Assert.Equal(
            ["8: \"?.\"", "9: \"??\"", "10: \"??=\"", "11: \"is null\"", "11: \"is not null\"", "11: \"is { }\""],
            found.Select(f => f["Part.cs:".Length..f.IndexOf(" on ", StringComparison.Ordinal)])
        );
    }
}
