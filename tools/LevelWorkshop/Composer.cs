namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Makes boards of the plan's lines.</summary>
public static class Composer
{
    private const int Colours = 7;

    /// <summary>For a first board.</summary>
    public const double UsualTolerance = 0.45;

    /// <summary>For boards on which much must fit.</summary>
    public const double MostTolerance = 0.8;

    /// <summary>Each further goal takes moves too, so all of them become smaller.</summary>
    private const double ShareOfOthers = 0.5;

    /// <param name="effort">Above 1 there is more to do.</param>
    /// <param name="tolerance">How far the number of things may be from that; 0.7 is half or twice as many.</param>
    /// <returns>Null when the outline has no room for all.</returns>
    public static Draft? Compose(PlannedLevel level, Outline outline, double effort, double tolerance, Random random)
    {
        int[] palette = [.. Enumerable.Range(1, Colours)];
        if (!level.HasLesson) random.Shuffle(palette);
        var draft = new Draft(outline, palette[..level.Colours]) { IsTimed = level.IsTimed, Number = level.Number };
        if (level.HasLesson && !BeginLesson(draft, LessonBoard.All[level.Things[0].Name])) return null;

        var share = effort / (1 + ShareOfOthers * (level.Things.Count - 1));
        foreach (var (i, (name, motif)) in level.Things.Index())
        {
            var thing = Thing.All[name];
            var count = Math.Max(1, (int)Math.Round(thing.Usual * share));
            if (thing.PutFreely is null && outline.Drawn[i + 1].Any()) thing.Put(draft, [.. outline.Drawn[i + 1]]);
            else if (thing.PutFreely is { } put ? !put(draft, count, random) : !PutOnMotif(draft, thing, motif, count, tolerance, random)) return null;
        }

        Thing.Complete(draft);
        return draft;
    }

    private static bool BeginLesson(Draft draft, LessonBoard lesson)
    {
        if (!lesson.Fits(draft.Outline)) return false;
        foreach (var (cell, id) in lesson.Cells())
            if (id > 0) draft.Ids[cell] = id;
        foreach (var (cell, code) in lesson.Covers) draft.Codes[cell] = code;
        draft.LessonPlace = lesson.Place;
        return true;
    }

    private static bool PutOnMotif(Draft draft, Thing thing, string? motif, int count, double tolerance, Random random)
    {
        string[] names = motif is not null ? [motif] : thing.Motifs.Length > 0 ? [.. thing.Motifs] : [.. Motif.Names];
        random.Shuffle(names);
        Func<Cell, bool> fits = thing.IsJelly ? cell => draft.IsOpen(cell) && draft.Outline.RowsOfThree(cell) > 1 : draft.IsFree;
        foreach (var name in names)
        {
            if (Motif.Find(name, draft.Outline, fits, count, tolerance, random) is not { } cells) continue;
            thing.Put(draft, cells);
            return true;
        }

        return false;
    }
}
