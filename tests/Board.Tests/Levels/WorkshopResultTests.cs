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
            // Levels 41 and 42 have two rows each. The newer ones come from more plays, which stand at their end.
            const string newer41 = "41,20,70,90,jelly,110",
                older41 = "41,28,90,90,jelly,55",
                newer42 = "42,24,71,92,sweets,110",
                older42 = "42,18,60,90,sweets,55";
            File.WriteAllLines(file, ["head", newer41, older42, older41, newer42]);

            // The file is written anew when a third level is noted.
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
            Assert.Equal([newer41, newer42, "43,17,75,95,fruit,110"], File.ReadLines(file).Skip(1));
        }
        finally
        {
            File.Delete(file);
        }
    }
}
