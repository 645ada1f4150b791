using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Fills the editor's level, which is a new one, from a document. Only what the game needs as well must be there; the
/// rest keeps the value of a new level. What cannot be read is a <see cref="LevelException"/> that names the element.
/// </summary>
internal sealed class DocumentReader(EditorLevel level, XDocument source)
{
    private readonly LevelDocument document = new(source);

    /// <summary>The codes of the cells, row by row.</summary>
    internal List<string[]> Cells { get; } = [];

    /// <summary>The ids of what stands on the cells. As large as the board, though the document may say less.</summary>
    internal List<string[]> Things { get; } = [];

    /// <summary>The order only matters where a comment says so.</summary>
    internal void Read()
    {
        level.Comments.AddRange(source.DescendantNodes().OfType<XComment>().Select(comment => comment.Value));

        // First, because others look at what stands on the board.
        ReadBoard();
        TeleportDocument.Read(document, level);
        ReadLimits();
        ReadObjectives();
        TextElements.Read(document, level);
        IceBagDocument.Read(document, level);
        MissingSettings.Fill(document, level, Things);

        foreach (var kind in LargeObjectKinds.All)
            LargeObjectDocument.Read(document, kind, level);
        // These add to the objects what only birds, rockets or big worms have.
        BirdDocument.Read(document, level);
        BossRocketDocument.Read(document, level);
        BigWormDocument.Read(document, level);

        foreach (var list in ChanceLists.All)
            ChanceDocument.Read(document, list, level);
        ReadOtherThings();
    }

    /// <summary>Things whose elements are neither lists of chances nor those of large objects.</summary>
    private void ReadOtherThings()
    {
        RocketBoxDocument.Read(document, level, Things);
        RocketSquareDocument.Read(document, level);
        FromTopDocument.Read(document, level);
        JellyMonsterDocument.Read(document, level);
        BeltDocument.Read(document, level);
        StickDocument.Read(document, level);
        DoughnutDocument.Read(document, level);
        CupColourDocument.Read(document, level);
        BossDocument.Read(document, level);
        BossDamageDocument.Read(document, level);
        ColourStageDocument.Read(document, level);
        SurpriseCountElements.Read(document, level);
        HoneyBeeDocument.Read(document, level);
    }

    private void ReadBoard()
    {
        Cells.AddRange(document.GetRows("BlockTag").Select(row => row.Split(',')));
        if (Cells.Count == 0)
            throw new LevelException("BlockTag", "is missing");
        if (Cells.Exists(row => row.Length != Cells[0].Length))
            throw new LevelException("BlockTag", "has rows of different lengths");
        // Refuses a level with a code that is no number.
        foreach (var code in Cells.SelectMany(row => row))
            LevelText.ParseInt("BlockTag", code);

        var things = document.GetRows("CandyTag").ConvertAll(row => row.Split(','));
        for (var row = 0; row < Cells.Count; row++)
        {
            var ids = row < things.Count ? things[row] : [];
            var columns = Enumerable.Range(0, Cells[0].Length);
            Things.Add([.. columns.Select(column => column < ids.Length ? ids[column].Trim() : "0")]);
        }
    }

    private void ReadLimits()
    {
        level.ColourCount = document.GetText("NoOfColors");
        level.HasMoveLimit = document.GetText("Mode") == "Moves";
        level.MovesOrTime = document.GetText(level.HasMoveLimit ? "NoOfMoves" : "TotalTime");
        var stars = document.GetTexts("Star");
        if (stars.Count < 3)
            throw new LevelException("Star", "needs three scores");
        (level.Star1Score, level.Star2Score, level.Star3Score) = (stars[0], stars[1], stars[2]);
    }

    private void ReadObjectives()
    {
        const int needed = 3;
        var isOn = document.GetBools("Objectives");
        if (isOn.Count < needed)
            throw new LevelException("Objectives", "needs at least three entries");
        // Older documents don't have the last ones.
        foreach (var (i, objective) in LevelObjective.All.Index())
            objective.Switch(level) = i < isOn.Count && isOn[i];

        if (level.HasScoreGoal)
            level.TargetScore = document.GetText("TargetScore");
        if (level.HasIngredientGoal)
            level.IngredientCount = document.GetText("Ingredient");
        if (level.HasOrders)
            OrderDocument.Read(document.GetElement("Orders"), level);
    }
}
