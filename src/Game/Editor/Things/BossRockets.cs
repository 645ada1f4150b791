using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Rockets in the level editor that lie under the paper of several cells. One that is found hurts the boss. Documents call them bears, and so do the names here.
/// <para>This file has their settings in a level, how these are saved, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    public bool HasBears;
    public readonly List<string> BearRows = ListOf(Slots, NotSet);
    public readonly List<string> BearColumns = ListOf(Slots, NotSet);

    /// <summary>The number of the shape: <see cref="CellShapes.Strip"/> has its cells.</summary>
    public readonly List<string> BearShapes = ListOf(Slots, NotSet);

    /// <summary>
    /// Documents name the shape in two elements, so this repeats <see cref="BearShapes"/>. For a rectangle of an old
    /// file, its columns.
    /// </summary>
    public readonly List<string> BearWidths = ListOf(Slots, NotSet);

    /// <summary>
    /// False for a rectangle of an old file, which has its rows in <see cref="BearShapes"/>. It is saved as it was
    /// read.
    /// </summary>
    public readonly List<bool> HasBearShape = ListOf(Slots, true);

    public readonly List<bool> IsBearFlipped = ListOf(Slots, false);

    /// <summary>Stored with the rockets, and read neither by a window nor by the game.</summary>
    public bool AreBearCellsFilled,
        IsBearCoverDouble;
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup Bears = new((EditorLevel level) => ref level.HasBears,
    [
        new("bearsBlockX", level => level.BearRows), new("bearsBlockY", level => level.BearColumns),
        new("bearsSizeRow", level => level.BearShapes, IsSize: true), new("bearsSizeCol", level => level.BearWidths, IsSize: true),
    ], (level, slot) => CellShapes.Strip(Number(level.BearShapes, slot)), level => level.HasBearShape)
    { IsWhole = true };
}

internal sealed partial class DocumentWriter
{
    private void WriteBears()
    {
        var slots = Write(SlotGroup.Bears);
        if (slots.Count == 0)
            return;
        WriteFlags("bearsFlip", slots, level.IsBearFlipped);
        Add("FillBears", Text(level.AreBearCellsFilled));
        Add("DoubleLayerBears", Text(level.IsBearCoverDouble));
    }
}

public sealed partial class GameEditor
{
    private void ShowBear(int slot, Vector2 at)
    {
        // The game knows shape 3 as 103, as documents write it.
        var shape = BearShape.Of(100 + Number(BearShapes, slot));
        if (Stand(shape.IsSmall ? "HiddenObjBoss2" : "HiddenObjBoss1", at, [(0, 0)]) is not { } bear)
            return;
        var (place, angle) = IsBearFlipped[slot] ? shape.Turned : shape.Straight;
        bear.LocalPosition += new Vector3(place, 0);
        bear.LocalAngle = angle;
    }

    // Both bosses have the same rockets. Only the way to their attacks differs.

    private void FirstBossWindow() => RocketWindow(EditorScreen.FirstBossAttacks);

    private void SecondBossWindow() => RocketWindow(EditorScreen.SecondBossAttacks);

    /// <param name="attacks">The window with what this boss throws.</param>
    private void RocketWindow(EditorScreen attacks)
    {
        if (GridToggle(0, 90, ref HasBears, "Rockets"))
        {
            SlotRows(
                5,
                22,
                200,
                ref slotScroll,
                Slots,
                [new("Row", BearRows), new("Col", BearColumns), new("Shape", BearShapes, BearWidths)],
                (slot, x, y) => Flips(IsBearFlipped, slot, x, y)
            );
            StripKey("rockets");
        }

        if (Press(250, 2, 65, "Attacks Prob."))
            Open(attacks);
        if (Press(320, 2, 60, "check"))
            ShowLargeThings();
        Back(385, 2, "Back", EditorScreen.Bosses);
    }

    /// <summary>Says which number stands for which shape of rockets or worms.</summary>
    private static void StripKey(string name)
    {
        foreach (var (i, text) in new[] { "3 x 3", "2 x 2", "Rotated 3 x 3", "Rotated 2 x 2" }.Index())
            Label(5, 248 + i * 15, 230, $"shape {i + 1} - {text} {name}");
    }
}
