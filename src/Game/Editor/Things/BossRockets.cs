using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// A rocket in the level editor that lies under the paper of several cells. One that is found hurts the boss. Documents
/// call them bears.
/// </summary>
public sealed class BossRocketSettings : ShapedObject
{
    public bool IsFlipped;

    internal override (int Row, int Column)[] Cells => CellShapes.Strip(ShapeNumber);
}

// ---- In a level ----

public abstract partial class EditorLevel
{
    public bool HasBossRockets;
    public readonly List<BossRocketSettings> BossRockets = ListOf<BossRocketSettings>(LargeObjectsOfKind);

    /// <summary>Stored with the rockets, and read neither by a window nor by the game.</summary>
    public bool AreRocketCellsFilled,
        IsRocketCoverDouble;
}

// ---- In documents ----

internal sealed partial class LargeObjectKind
{
    internal static readonly LargeObjectKind BossRockets = Make(
        "bearsBlock",
        level => ref level.HasBossRockets,
        level => level.BossRockets,
        isWhole: true,
        [
            new("bearsSizeRow", rocket => ref rocket.Shape, IsSize: true),
            new("bearsSizeCol", rocket => ref rocket.Width, IsSize: true),
        ]
    );
}

internal sealed partial class DocumentWriter
{
    private void WriteBossRockets()
    {
        var rockets = Write(LargeObjectKind.BossRockets);
        if (rockets.Count == 0)
            return;
        Add("bearsFlip", string.Join(',', rockets.Cast<BossRocketSettings>().Select(rocket => Text(rocket.IsFlipped))));
        Add("FillBears", Text(level.AreRocketCellsFilled));
        Add("DoubleLayerBears", Text(level.IsRocketCoverDouble));
    }
}

internal sealed partial class DocumentReader
{
    private void LoadBossRockets()
    {
        foreach (var (rocket, flip) in level.BossRockets.Zip(document.Texts("bearsFlip", [])))
            rocket.IsFlipped = Is("True", flip);
        level.AreRocketCellsFilled = Truth("FillBears", false);
        level.IsRocketCoverDouble = Truth("DoubleLayerBears", false);
    }
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    private void Show(BossRocketSettings rocket, Vector2 upperLeft)
    {
        // The game knows shape 3 as 103, as documents write it.
        var shape = BearShape.Of(100 + rocket.ShapeNumber);
        var picture = PutOnCell(shape.IsSmall ? "HiddenObjBoss2" : "HiddenObjBoss1", upperLeft);
        if (picture == null)
            return;
        var (place, angle) = rocket.IsFlipped ? shape.Turned : shape.Straight;
        picture.LocalPosition += new Vector3(place, 0);
        picture.LocalAngle = angle;
    }

    // Both bosses have the same rockets. Only the way to their attacks differs.

    private void FirstBossWindow() => RocketWindow(EditorScreen.FirstBossAttacks);

    private void SecondBossWindow() => RocketWindow(EditorScreen.SecondBossAttacks);

    /// <param name="attacks">The window with what this boss throws.</param>
    private void RocketWindow(EditorScreen attacks)
    {
        if (GridToggle(0, 90, ref HasBossRockets, "Rockets"))
        {
            ObjectTable(BossRockets, top: 22, height: 200, [ShapeColumn<BossRocketSettings>()], (rocket, x, y) =>
                FlipToggle(x, y, ref rocket.IsFlipped)
            );
            StripKey("rockets");
        }

        WindowButton(250, 2, "Attacks Prob.", attacks, width: 65);
        CheckButton();
        WindowButton(385, 2, "Back", EditorScreen.Bosses);
    }

    /// <summary>Says which number stands for which shape of rockets or worms.</summary>
    private static void StripKey(string name)
    {
        const float top = 248,
            lineHeight = 15;
        string[] shapes = ["3 x 3", "2 x 2", "Rotated 3 x 3", "Rotated 2 x 2"];
        foreach (var (i, shape) in shapes.Index())
            Label(5, top + i * lineHeight, $"shape {i + 1} - {shape} {name}", width: 230);
    }
}
