using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Darkens the board while a special plays, or all of it but what matters.</summary>
public sealed class Spotlight : PartOfBoard
{
    // ---- Spotlight ----

    private const float LightTime = 0.15f;

    /// <summary>All that stands on a cell beside its sweet: the cell's own pictures, and things that are larger than a cell or lie on it.</summary>
    internal static readonly string[] HiddenCellParts =
    [
        "root", "bears", "worms", "FrozenFruit", "ring", "princess", "popsicle", "health", "bigBomb", "cone", "coneIce", "robotSaucer", "candyBagTeleport",
    ];

    /// <summary>What the spotlight has hidden. Some of it may have left its cell before the light is back.</summary>
    private readonly List<GroupAlpha> unlit = [];

    [PerStep]
    private bool isDimmedInStep;

    /// <summary>Until when the board is dark for something larger than a blast.</summary>
    private float darkUntil;

    internal IEnumerator<Wait> DimForLine() => DimForBlast(0.4f);

    internal IEnumerator<Wait> DimForGift() => DimForBlast(0.4f);

    internal IEnumerator<Wait> DimForSquare() => DimForBlast(0.8f);

    internal IEnumerator<Wait> DimForColourBomb() => Dim(-1, 0.85f, 3, 1, 1.1f);

    internal IEnumerator<Wait> DimDeeply(float hold) => Dim(-1, 0.85f, hold, 0.5f, 1.1f);

    /// <summary>A new star does not darken a board that is dark.</summary>
    internal IEnumerator<Wait> DimForStar()
    {
        if (Object.Find(Board.Darkness) == null) yield return StartRoutine(Dim(-1, 0.85f, 1.5f, 1, 1.1f));
    }

    /// <summary>For two specials at once: dark until their rockets have passed.</summary>
    internal IEnumerator<Wait> DimForCombination() => DimForBlast(1.3f);

    /// <summary>What the board is dark for is over, and all of it is seen again. Blasts may darken it again.</summary>
    internal void LightUp()
    {
        darkUntil = 0;
        SpotlightOff();
    }

    /// <summary>A second sheet would turn a dark board black.</summary>
    private IEnumerator<Wait> DimForBlast(float hold)
    {
        // What a power has lit would turn dark as it goes back.
        if (isDimmedInStep || Clock.Now < darkUntil || Board.Aim.HasAnythingLit) yield break;
        isDimmedInStep = true;
        yield return StartRoutine(Dim(0, 0.7f, hold, 0.3f, 0.4f));
    }

    /// <param name="depth">Below 0 if the darkness is deep: then it also ends with <see cref="LightUp"/>.</param>
    /// <param name="last">From the start of the fading until the sheet is gone.</param>
    private IEnumerator<Wait> Dim(float depth, float alpha, float hold, float fadeOut, float last)
    {
        if (Templates.Load("Prefabs/GamePlay/BlackBg") is not { } template) yield break;
        var sheet = template.Spawn(Object);
        sheet.LocalPosition = new Vector3(0, 0, depth);
        var picture = sheet.Require<SpriteView>();
        picture.Color = picture.Color.WithAlpha(0);
        picture.DoFade(alpha, 0.2f).SetEase(Ease.Linear);
        if (depth < 0)
        {
            var end = Clock.Now + hold;
            darkUntil = MathF.Max(darkUntil, end);
            while (Clock.Now < end && darkUntil >= end) yield return Wait.Frame;
        }
        else yield return Wait.Seconds(hold);

        if (sheet == null) yield break;
        picture.DoFade(0, fadeOut).SetEase(Ease.Linear);
        yield return Wait.Seconds(last);
        Destroy(sheet);
    }

    /// <summary>Fades the board out but for the targets and the objects of the given registers.</summary>
    internal void SpotlightOn(IEnumerable<Cell> targets, params ReadOnlySpan<List<SceneObject>> exempt)
    {
        HashSet<object> shown = [.. targets];
        foreach (var register in exempt) shown.UnionWith(register);
        foreach (var cell in Grid)
        {
            foreach (var name in HiddenCellParts) Unlight(cell.Tile.Find(name));
            if (!shown.Contains(cell) && !shown.Contains(cell.Piece!)) Unlight(cell.Piece);
        }

        foreach (var stick in Board.Sticks.All) Unlight(stick.Object);
        Fade([.. unlit], 1, 0);
    }

    internal void SpotlightOff()
    {
        List<GroupAlpha> hidden = [.. unlit];
        unlit.Clear();
        Fade(hidden, 0, 1).OnComplete(() => hidden.ForEach(part => Destroy(part)));
    }

    private void Unlight(SceneObject? part)
    {
        if (part != null) unlit.Add(part.GetOrAdd<GroupAlpha>());
    }

    /// <summary>One tween for all: those of the sweets are stopped when they leave the board.</summary>
    private static TweenHandle Fade(List<GroupAlpha> parts, float from, float to) =>
        Tween.Value(from, to, LightTime, alpha =>
        {
            foreach (var part in parts)
                if (part != null) part.Alpha = alpha;
        });
}
