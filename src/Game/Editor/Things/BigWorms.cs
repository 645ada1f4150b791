using System.Numerics;

namespace Pelloria.Game;

/// <summary>A big worm in the level editor. It covers two cells by two and may sit in a cage.</summary>
public sealed class BigWormSettings : LargeObject
{
    internal const string Weak = "4",
        Strong = "8";

    /// <summary>Hits that it takes: <see cref="Weak"/> or <see cref="Strong"/>.</summary>
    public string Health = Weak;

    /// <summary>Whether its cage is open at the start. Only asked where there are cages.</summary>
    public bool IsOpen;

    /// <summary>Files may have other numbers, too. The game has only two kinds of worms for them.</summary>
    internal bool IsStrong => Health.ToIntOrDefault(0) > Weak.ToIntOrDefault(0);

    internal override (int Row, int Column)[] Cells => CellShapes.RectangleShape(2, 2);
}

public abstract partial class EditorLevel
{
    public bool HasBigWorms;
    public readonly List<BigWormSettings> BigWorms = ListOf<BigWormSettings>(LargeObjectsOfKind);

    /// <summary>Whether all of them have cages.</summary>
    public bool HasCagedBigWorms;
}

internal sealed partial class LargeObjectKind
{
    internal static readonly LargeObjectKind BigWorms = Make(
        "ringggWorm",
        (EditorLevel level) => ref level.HasBigWorms,
        level => level.BigWorms,
        isWhole: false,
        [new("RingBlockHealth", worm => ref worm.Health, Pad: BigWormSettings.Weak)]
    );
}

internal sealed partial class DocumentWriter
{
    private void WriteBigWorms()
    {
        var worms = Write(LargeObjectKind.BigWorms);
        if (worms.Count > 0 && level.HasCagedBigWorms)
            Add(
                "ringggIsOpen",
                string.Join(',', worms.Cast<BigWormSettings>().Select(worm => worm.IsOpen ? "1" : "0"))
            );
    }
}

public sealed partial class GameEditor
{
    private void Show(BigWormSettings worm, Vector2 upperLeft) =>
        PutOnCells(worm.IsStrong ? "Pink_BigWorm_8" : "Pink_BigWorm_4", upperLeft, worm.Cells);

    private void BigWormWindow()
    {
        if (Toggle(5, 2, 90, ref HasBigWorms, "Big Worm"))
        {
            Toggle(350, 5, 100, ref HasCagedBigWorms, "With Cage");
            if (!HasCagedBigWorms)
                foreach (var worm in BigWorms)
                    worm.IsOpen = false;
            Label(90, 25, 60, "Health");
            if (HasCagedBigWorms)
                Label(141, 25, 60, "IsOpen");
            ObjectTable(BigWorms, top: 25, height: 265, [], WormHealth);
        }

        Back(345, 295, "Back");
        if (Press(350, 50, 80, "Reset"))
            AskAndReset(nameof(BigWorms));
    }

    private void WormHealth(BigWormSettings worm, float x, float y)
    {
        if (Choice(x, y, 30, !worm.IsStrong, BigWormSettings.Weak))
            worm.Health = BigWormSettings.Weak;
        if (Choice(x + 32, y, 30, worm.IsStrong, BigWormSettings.Strong))
            worm.Health = BigWormSettings.Strong;
        if (HasCagedBigWorms)
            Toggle(x + 66, y, 14, ref worm.IsOpen, "");
    }
}
