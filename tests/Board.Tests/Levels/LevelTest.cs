using Pelloria.Engine;
using Pelloria.Game.Tests.Boards;

namespace Pelloria.Game.Tests.Levels;

/// <summary>Base of tests that read level documents.</summary>
public abstract class LevelTest : StageTest
{
    /// <summary>
    /// Writes a level with 20 moves and four colours, which asks for nothing. Of two elements with one name the game
    /// reads the first, so <paramref name="elements"/> can change all of that.
    /// </summary>
    /// <param name="rows">What the cells are made of: ". Jelly / Hole ." has two rows. "." is a plain cell.</param>
    protected static string Document(string elements, string rows = ". . . . / . . . .") =>
        $"""
            <Level>{elements}
              <NoOfColors>4</NoOfColors><Star>100,200,300</Star><Mode>Moves</Mode><NoOfMoves>20</NoOfMoves>
              <Objectives>False,False,False</Objectives>
              {string.Concat(rows.Split(" / ").Select(CellsOf))}
            </Level>
            """;

    /// <summary>The element for a row of cells, which are written like ". Jelly Hole".</summary>
    protected static string CellsOf(string row) =>
        $"<BlockTag>{string.Join(',', row.Split(' ').Select(name => CodeNames.Cells[name]))}</BlockTag>";

    /// <summary>Rows of plain cells, for <see cref="Document"/>.</summary>
    protected static string PlainRows(int rows, int columns) =>
        string.Join(" / ", Enumerable.Repeat(string.Join(' ', Enumerable.Repeat('.', columns)), rows));

    /// <summary>The element that says which goals a level has: "Jelly Orders".</summary>
    protected static string Goals(string goals)
    {
        var asked = goals.Split(' ').Select(name => CodeNames.Objectives[name]).ToHashSet();
        return $"<Objectives>{string.Join(',', Enumerable.Range(0, Objective.Count).Select(asked.Contains))}</Objectives>";
    }

    /// <summary>The element that says what a level with the goal "Orders" asks for: "Sweet1=25 Popsicle=2".</summary>
    protected static string Orders(string orders)
    {
        var parts = orders.Split(' ').Select(order => order.Split('=')).ToList();
        var ids = parts.Select(order => CodeNames.Orders[order[0]]);
        var counts = parts.Select(order => order[1]);
        return $"<Orders><No>{string.Join(',', ids)}</No><Counts>{string.Join(',', counts)}</Counts></Orders>";
    }

    /// <summary>
    /// The screen with everything that the start of a level puts on it, the board not yet read. Called again in a test,
    /// it begins the next level on the same screen.
    /// </summary>
    protected static LevelReader Prepare(string? document = null, int level = 1)
    {
        if (UserProfile.Instance == null)
            new SceneObject(nameof(UserProfile)).Add<UserProfile>();
        UserProfile.SetCurrentLevel(level);
        LevelSource.OverrideDocument = document is null ? null : ("test", document);
        if (LevelScreen.Instance == null)
            Templates.Load("Scenes/LevelView")!.Spawn();
        var panel = LevelScreen.Instance!.LevelRoot!;
        panel.Add<LevelController>().FindAndHideBoard();
        panel.Add<Board>();
        return panel.Add<LevelReader>();
    }

    /// <summary>Reads a level, and gives its board as it is before the first move.</summary>
    protected static Board Read(string document)
    {
        Prepare(document).ReadLevel();
        return Board.Instance!;
    }
}
