using System.Runtime.CompilerServices;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Plays the boards of tests/boards, or of the folder that BOARD_CASES names, through the game's own code.
/// </summary>
public sealed class BoardCaseTests : StageTest
{
    private static string Folder([CallerFilePath] string here = "") =>
        Environment.GetEnvironmentVariable("BOARD_CASES") is { Length: > 0 } chosen
            ? chosen
            : Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../../boards"));

    public static TheoryData<string, string> Cases()
    {
        TheoryData<string, string> all = [];
        foreach (var file in Directory.GetFiles(Folder(), "*.txt").Order(StringComparer.Ordinal))
            foreach (var one in BoardCase.Read(file))
                all.Add(Path.GetFileNameWithoutExtension(file), one.Name);
        return all;
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void Each_case_comes_out_as_it_is_written(string file, string name) =>
        Play(BoardCase.Read(Path.Combine(Folder(), file + ".txt")).Find(one => one.Name == name)!);

    [Fact]
    public void A_failing_case_says_where_and_shows_the_board()
    {
        var file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        File.WriteAllText(
            file,
            """
            case Wrong
            board
            1 2:1 -
            3 x 4
            at 0,1 kind 1 colour 2 code 46
            at 0,2 code 47 empty
            at 1,0 colour 5
            """
        );
        try
        {
            // Only the last line is wrong.
            var failure = Assert.Throws<BoardCaseFailure>(() => Play(BoardCase.Read(file)[0]));
            Assert.Contains(":7: at 1,0 colour 5\ncolour is 3 instead of 5", failure.Message);
            Assert.Contains("1    2:1  -   \n3    x    4", failure.Message);
        }
        finally
        {
            File.Delete(file);
        }
    }

    /// <summary>
    /// Plays a case, which may have to begin anew: to stop just before a fall, its player has to see the fall once.
    /// </summary>
    private void Play(BoardCase played)
    {
        // The frames before the falls that were seen. The player adds one whenever it has to begin anew.
        List<long> falls = [];
        while (true)
        {
            Stage.Dispose();
            Stage = new Stage(StageOptions.Test with { Seed = BoardBuilder.SeedOf(played) });
            try
            {
                new BoardCasePlayer(played, Stage, falls).Play();
                return;
            }
            catch (BoardCasePlayer.PlayAgain)
            {
                // Now "falls" has one frame more, so the case gets further.
            }
        }
    }
}
