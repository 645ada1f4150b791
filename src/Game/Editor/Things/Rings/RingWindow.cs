using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// A window of the level editor for ice cakes or bombs with slots. Both have a ring of small things around them, each
/// of which waits for sweets of one colour (<see cref="RingSettings"/>).
/// </summary>
internal abstract class RingWindow<T>(GameEditor editor) : EditorWindow(editor)
    where T : RingSettings
{
    private readonly EditorTable table = new(left: 5, top: 25, height: 190);

    /// <summary>
    /// The settings of each ring when the window was opened. Only rings that have been changed since are checked, so
    /// that a mere look at a level leaves it as it was read.
    /// </summary>
    private string[] oldContents = [];

    protected abstract List<T> Rings { get; }

    internal override void OnOpen() => oldContents = [.. Rings.Select(ring => ring.Content)];

    internal override void ApplyInput()
    {
        foreach (var (ring, oldContent) in Rings.Zip(oldContents))
            if (ring.Content != oldContent)
                ring.MakeReadableForGame();
    }

    protected void DrawRingTable(ref bool isUsed, string name)
    {
        if (Toggle(5, 2, name, ref isUsed, width: 90))
        {
            table.Draw(Rings, DrawRow);
            // All rings of a level have the same room: any of them can tell it.
            Label(100, 2, $"shape 1 - {Rings[0].MaxBombsInSmall} bombs", width: 150);
            Label(220, 2, $"shape 2 - {Rings[0].MaxBombsInLarge} bombs", width: 150);
            ColourLegend.Draw(y: 238);
        }

        WindowButton(395, 2, "Back", EditorWindowId.Objectives);
    }

    private static void DrawRow(TableRow row, T ring)
    {
        row.PositionFields(ring);
        row.ShapeField(ring);
        row.Field("Colors", ref ring.BombColours, maxLength: 50, width: 90);
        row.Field("Counts", ref ring.BombCounts, maxLength: 50, width: 90);
    }
}
