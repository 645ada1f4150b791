/*
 * Builds the document of one level from its settings and its saved board. Write goes through the
 * parts in turn: board, limit of moves or time, large objects, goals, things, belts and sticks,
 * author and preserved elements. Each step adds to the same `document`, partly here and partly
 * through the static Write methods of the single things, so moving a call moves its elements.
 * `has` decides for many things whether their settings are written. The builder belongs to the
 * instance, so a second call of Write would add the rows of the board again: use a new writer for
 * each document.
 */
using System.Xml.Linq;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// Writes a level as a document, in the order of the format. It only reads the level, which has been completed before
/// (<see cref="LevelSave"/>). How single things are written stands with them in the folder `Things`.
/// </summary>
internal sealed class DocumentWriter(EditorLevel level, SavedBoard board)
{
    private readonly LevelDocumentBuilder document = new();

    /// <summary>Says which things the level has. Most settings of others are not written.</summary>
    private readonly PresentThings has = new(level, board.Things);

    /// <summary>
    /// All elements come in the order of the format. So rocket boxes, ice bags, ice cream cups and colours are written
    /// among the goals, and the scores for stars among the things.
    /// </summary>
    internal LevelDocumentBuilder Write()
    {
        WriteBoard();
        // The mode and the element after it must agree, as MovesOrTime holds either number and
        // only HasMoveLimit tells which.
        document.Set("Mode", level.HasMoveLimit ? "Moves" : "Time");
        document.Add(level.HasMoveLimit ? "NoOfMoves" : "TotalTime", level.MovesOrTime);
        WriteLargeObjects();
        WriteGoals();
        WriteThings();
        BeltDocument.Write(document, level, board);
        StickDocument.Write(document, level, board);
        document.Add("Author", level.Author);
        // These go last, as name and value, just as the level kept them.
        foreach (var (name, value) in level.PreservedElements)
            document.Add(name, value);
        return document;
    }

    private void WriteBoard()
    {
        // "Block" and "Candy" must already be in the new document; the rows are added inside them,
        // one tag for each row with its cells between commas.
        foreach (var row in board.Cells)
            document.Root.Element("Block")!.Add(new XElement("BlockTag", string.Join(',', row)));
        foreach (var row in board.Things)
            document.Root.Element("Candy")!.Add(new XElement("CandyTag", string.Join(',', row)));
        document.Set("NoOfColors", level.ColourCount);
        // The three counts are worked out from the codes on the board, not typed. Snow and stone
        // add up layers or hits, so cells with 2 and 1 give 3, while trays count one for each
        // cell.
        if (level.HasJellyGoal)
            document.Add("JellyObjectiveCount", Text(board.Codes.Sum(code => CellLook.Of(code).JellyCount)));
        if (level.HasStoneGoal)
            document.Add("StoneObjectiveCount", Text(board.Codes.Sum(code => CellLook.Of(code).Hits)));
        if (level.HasTrayGoal)
            document.Add("FlowerObjectiveCount", Text(board.Codes.Count(code => code == CellCode.TrayOrWeb)));
    }

    private void WriteLargeObjects()
    {
        BirdDocument.Write(document, level, board);
        HoneycombDocument.Write(document, level, board);
        if (has[LevelId.HoneyBees])
            HoneyBeeDocument.Write(document, level);
        TeleportDocument.Write(document, level, board);
        Write(LargeObjectKinds.IceCakes);
        var writtenRings = Write(LargeObjectKinds.SlottedBombs);
        // The chances belong to the bombs just written, and without any of them they are left out.
        // So the list that Write returns is needed here.
        if (writtenRings.Count > 0)
            Write(ChanceLists.SlottedBombs);
        Write(LargeObjectKinds.JamPlates);
        Write(LargeObjectKinds.Popsicles);
        RocketSquareDocument.Write(document, level);
        Write(LargeObjectKinds.BigBombs);
        Write(LargeObjectKinds.Cones);
        BigWormDocument.Write(document, level, board);
        Write(LargeObjectKinds.PositiveAreas);
        Write(LargeObjectKinds.HiddenObjects);
        BossRocketDocument.Write(document, level, board);
        if (level.HasWorms)
            document.Add("wormsAdded", "true");
        Write(LargeObjectKinds.Worms);
    }

    private void WriteGoals()
    {
        // The flags follow LevelObjective.All, and their place is all that tells them apart.
        // IsSaved also gets the board, so a goal can depend on what is placed there.
        var isOn = LevelObjective.All.Select(objective => objective.IsSaved(level, board));
        document.Set("Objectives", string.Join(',', isOn.Select(LevelDocumentBuilder.BoolText)));
        if (level.HasScoreGoal)
            document.Add("TargetScore", level.TargetScore);
        if (has[LevelId.RocketBoxes])
            RocketBoxDocument.Write(document, level, board);
        JellyMonsterDocument.Write(document, level);
        BossDocument.Write(document, level);
        GoalDocument.Write(document, level);
        IceBagDocument.Write(document, level);
        if (has[LevelId.IceCreamMachine])
            CupColourDocument.Write(document, level);
        BossDamageDocument.Write(document, level);
        ColourStageDocument.Write(document, level, board);
        OrderDocument.Write(document, level);
    }

    private void WriteThings()
    {
        FromTopDocument.Write(document, level);
        if (has[LevelId.DoughnutBox])
            DoughnutDocument.Write(document, level);
        // Called even without a spider on the board; the flag passes that on, and the method
        // decides what to write.
        SpiderDocument.Write(document, level, isOnBoard: has[LevelId.Spider]);
        if (has[LevelId.BigCounters])
            Write(ChanceLists.BigCounters);
        document.Set("Star", $"{level.Star1Score},{level.Star2Score},{level.Star3Score}");
        BugDocument.Write(document, level, has);
        GeneratorDocument.Write(document, level, has);
        if (has[LevelId.Mysteries])
            MysteryDocument.Write(document, level);
        Write(ChanceLists.FirstBoss);
        BossDocument.WriteSecondAttacks(document, level);

        // Bad bugs leave the same things behind.
        if (has[LevelId.Counters] || has[LevelId.BadBug])
            Write(ChanceLists.Counters);
        if (has[LevelId.CandyBags])
            Write(ChanceLists.CandyBags);
        // Asks for the areas that are saved, not for a thing in `has`, so the chances appear only
        // together with areas in the document.
        if (LargeObjectKinds.PositiveAreas.SavedIn(level, board).Count > 0)
            Write(ChanceLists.PositiveAreas);
        Write(ChanceLists.PowerBreakers);
        ThingSettingDocument.Write(document, level, has);
    }

    private void Write(ChanceList list) => ChanceDocument.Write(document, list, level);

    /// <summary>
    /// Returns the objects of this kind that were written, for callers whose next element depends
    /// on them; the others ignore the list.
    /// </summary>
    private List<LargeObject> Write(LargeObjectKind kind) => LargeObjectDocument.Write(document, kind, level, board);
}
