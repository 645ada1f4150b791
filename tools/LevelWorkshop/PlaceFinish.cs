using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Finishes the board of a level once all things stand on it. What that takes depends on the kind of place: rooms are
/// emptied, vaults get their keys, and chimneys bring specials.
/// </summary>
internal static class PlaceFinish
{
    /// <param name="isKnown">Whether the road has shown a thing before this level, or shows it here.</param>
    internal static void Apply(Draft draft, Func<string, bool> isKnown)
    {
        if (draft.Place.Kind != PlaceKind.Balloons)
            EmptyRoom(draft);
        if (draft.Place.Kind == PlaceKind.Vaults)
            LayKeys(draft);
        if (draft.Place.Kind == PlaceKind.Chimneys && isKnown("treats"))
            LetSpecialsIn(draft);
    }

    /// <summary>A room begins without sweets: they come in once the wall is open. What stands there stays.</summary>
    private static void EmptyRoom(Draft draft)
    {
        foreach (var cell in draft.Place.CellsOf(Place.Room))
            if (!draft.Ids.ContainsKey(cell) && !draft.IsTaken(cell))
                draft.Codes[cell] = WithoutSweet(draft.Codes[cell]);

        // Stones over a vacant cell have codes of their own, in the same order as those over a sweet.
        static int WithoutSweet(int code)
        {
            const int toVacantStone = CellCode.LastVacantStone - CellCode.LastStone;
            var isStoneOverSweet = code is >= CellCode.FirstStone and <= CellCode.LastStone;
            return isStoneOverSweet ? code + toVacantStone : CellCode.Emptied(code);
        }
    }

    /// <summary>Lays some keys for each vault in one half of the field, so that both can be begun at once.</summary>
    private static void LayKeys(Draft draft)
    {
        const int rows = 3;
        var last = draft.Outline.Columns - 1;
        for (var row = 0; row < rows; row++)
        {
            // Never two of a colour side by side.
            var fromSide = 1 + row % 2;
            LayKey(new Cell(row, fromSide), colour: 0);
            LayKey(new Cell(row, last - fromSide), colour: 1);
        }

        void LayKey(Cell cell, int colour)
        {
            if (draft.Place.MarkOf(cell) == Place.Field && draft.IsFree(cell))
                draft.Ids[cell] = draft.IdInColour(LevelId.Keys, colour);
        }
    }

    /// <summary>The outer chimneys bring a special now and then.</summary>
    private static void LetSpecialsIn(Draft draft)
    {
        int[] chimneys = [.. draft.Place.CellsOf(Place.Supply).Select(cell => cell.Column).Order()];
        if (chimneys.Length < 2 || draft.Entries.Count > 0)
            return;
        draft.LetIn(FromTopId.StripeSide, atOnce: 1, interval: 5, chimneys[0]);
        draft.LetIn(FromTopId.StripeUp, atOnce: 1, interval: 5, chimneys[^1]);
    }
}
