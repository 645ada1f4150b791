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

// ---- In a level ----

public abstract partial class EditorLevel
{
    public bool HasBigWorms;
    public readonly List<BigWormSettings> BigWorms = ListOf<BigWormSettings>(LargeObjectsOfKind);

    /// <summary>Whether all of them have cages.</summary>
    public bool HasCagedBigWorms;
}

// ---- In documents ----

internal sealed partial class LargeObjectKind
{
    internal static readonly LargeObjectKind BigWorms = Make(
        "ringggWorm",
        level => ref level.HasBigWorms,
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

internal sealed partial class DocumentReader
{
    private void LoadBigWorms()
    {
        foreach (var (worm, cage) in level.BigWorms.Zip(document.Texts("ringggIsOpen", [])))
            worm.IsOpen = Is("1", cage);
    }
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    private void Show(BigWormSettings worm, Vector2 upperLeft) =>
        PutOnCells(worm.IsStrong ? "Pink_BigWorm_8" : "Pink_BigWorm_4", upperLeft, worm.Cells);

    private void BigWormWindow()
    {
        if (Toggle(5, 2, "Big Worm", ref HasBigWorms, width: 90))
        {
            Toggle(350, 5, "With Cage", ref HasCagedBigWorms, width: 100);
            if (!HasCagedBigWorms)
                foreach (var worm in BigWorms)
                    worm.IsOpen = false;
            Label(90, 25, "Health", width: 60);
            if (HasCagedBigWorms)
                Label(141, 25, "IsOpen", width: 60);
            ObjectTable(BigWorms, top: 25, height: 265, [], WormHealth);
        }

        WindowButton(345, 295, "Back", EditorScreen.Extras);
        if (Button(350, 50, "Reset"))
            AskAndReset(nameof(BigWorms));
    }

    private void WormHealth(BigWormSettings worm, float x, float y)
    {
        if (Choice(x, y, BigWormSettings.Weak, !worm.IsStrong, width: 30))
            worm.Health = BigWormSettings.Weak;
        if (Choice(x + 32, y, BigWormSettings.Strong, worm.IsStrong, width: 30))
            worm.Health = BigWormSettings.Strong;
        if (HasCagedBigWorms)
            Toggle(x + 66, y, "", ref worm.IsOpen, width: 14);
    }
}
