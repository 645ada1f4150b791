using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Makes the document of a level that is being saved. Before it is written, the level on the screen gets what the
/// designer has left open; what the game could not read or show stays out.
/// </summary>
internal sealed class LevelSave(EditorLevel level, SavedBoard board)
{
    /// <summary>Lists of chances that are not set properly. The level is saved without them.</summary>
    internal List<string> SkippedChances { get; } = [];

    /// <summary>
    /// What would not be there in the game, each with the reason. The level is saved without that, too.
    /// </summary>
    internal List<string> LeftOut { get; } = [];

    /// <summary>What the player could not see or do in the level as it was saved.</summary>
    internal List<string> Warnings { get; } = [];

    internal XDocument MakeDocument()
    {
        level.FillEmptied();
        // What sticks out is named before anything of it is changed.
        var finder = new LeftOutFinder(level, board);
        LeftOut.AddRange(finder.TakeOutHidden());
        LeftOut.AddRange(finder.Find());
        level.Complete(board);
        var root = new DocumentWriter(level, board, SkippedChances).Write();
        Warnings.AddRange(new LevelWarnings(level, board, root).Find());
        level.SwitchOffUnused(board);
        return new XDocument([.. level.Comments.Select(text => new XComment(text)), root]);
    }
}
