using Pelloria.Engine;

namespace Pelloria.Game.Tests.Levels;

/// <summary>Base of tests that read level documents.</summary>
public abstract class LevelTest : StageTest
{
    /// <summary>A level of two rows; elements given go before these, and the first of a name counts.</summary>
    protected static string Document(string elements, string rows = "46,46,46,46/46,46,46,46") =>
        $"""
            <Level>{elements}
              <NoOfColors>4</NoOfColors><Star>100,200,300</Star><Mode>Moves</Mode><NoOfMoves>20</NoOfMoves>
              <Objectives>False,False,False</Objectives>
              {string.Concat(rows.Split('/').Select(row => $"<BlockTag>{row}</BlockTag>"))}
            </Level>
            """;

    /// <summary>The screen with everything that the start of a level puts on it, the board not yet read.</summary>
    protected static LevelReader Prepare(string? document = null, int level = 1)
    {
        if (UserProfile.Instance == null)
            new SceneObject(nameof(UserProfile)).Add<UserProfile>();
        UserProfile.SetCurrentLevel(level);
        LevelReader.GivenDocument = document is null ? null : ("test", document);
        if (LevelScreen.Instance == null)
            Templates.Load("Scenes/LevelView")!.Spawn();
        var panel = LevelScreen.Instance!.LevelRoot!;
        panel.Add<LevelController>().TakeBoard();
        panel.Add<Board>();
        return panel.Add<LevelReader>();
    }

    protected static Board Read(string document)
    {
        Prepare(document).ReadLevel();
        return Board.Instance!;
    }
}
