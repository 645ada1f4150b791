using Pelloria.Tools.LevelWorkshop;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>The table in which the workshop notes how many players would win each level.</summary>
public sealed class WorkshopResultTests
{
    [Fact]
    public void Of_two_rows_that_a_merge_has_left_the_newer_one_counts()
    {
        var file = Path.GetTempFileName();
        try
        {
            File.WriteAllLines(
                file,
                ["head", "41,20,70,90,jelly,110", "42,18,60,90,sweets", "41,28,90,90,jelly", "42,24,71,92,sweets,110"]
            );
            // Levels 41 and 42 have two rows each. A third level is noted.
            var tuned = new Tuned(
                Level: "43",
                Things: "fruit",
                Document: "",
                EasyDocument: "",
                Limit: 17,
                SimpleWins: 75,
                GoodWins: 95,
                Plays: 110
            );
            new ResultTable(file).Note(tuned);
            Assert.Equal(
                ["41,20,70,90,jelly,110", "42,24,71,92,sweets,110", "43,17,75,95,fruit,110"],
                File.ReadLines(file).Skip(1)
            );
        }
        finally
        {
            File.Delete(file);
        }
    }
}
