using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Darkens the board while a special plays, or fades out all of it but what the special strikes.</summary>
public sealed class Spotlight : PartOfBoard
{
    [PerStep]
    private bool isDimmedInStep;

    /// <summary>Game time until which the board is deeply dark. Blasts do not darken it again before.</summary>
    private float darkUntil;

    // ---- A blast: the board gets a little darker, once in each step of a cascade ----

    internal IEnumerator<Wait> DimForLine() => DimForBlast(0.4f);

    internal IEnumerator<Wait> DimForGift() => DimForBlast(0.4f);

    internal IEnumerator<Wait> DimForSquare() => DimForBlast(0.8f);

    /// <summary>For two specials at once: dark until their rockets have passed.</summary>
    internal IEnumerator<Wait> DimForCombination() => DimForBlast(1.3f);

    /// <param name="hold">Seconds until it gets light again.</param>
    private IEnumerator<Wait> DimForBlast(float hold)
    {
        // A second sheet would turn a dark board black, and what a power has lit would turn dark as it goes back.
        if (isDimmedInStep || Clock.Now < darkUntil || Board.Aim.HasAnythingLit)
            yield break;
        isDimmedInStep = true;
        if (SpreadSheet(depth: 0, alpha: 0.7f) is not { } sheet)
            yield break;
        yield return Wait.Seconds(hold);
        yield return StartRoutine(RemoveSheet(sheet, fadeTime: 0.3f, last: 0.4f));
    }

    // ---- Something larger: the board gets deeply dark ----

    internal IEnumerator<Wait> DimForColourBomb() => DimDeeply(hold: 3, fadeTime: 1);

    /// <summary>A new star does not darken a board that is dark.</summary>
    internal IEnumerator<Wait> DimForStar()
    {
        if (Object.Find(Board.Darkness) == null)
            yield return StartRoutine(DimDeeply(hold: 1.5f, fadeTime: 1));
    }

    /// <param name="hold">Seconds until it gets light again, unless <see cref="LightUp"/> ends the darkness
    /// before.</param>
    internal IEnumerator<Wait> DimDeeply(float hold, float fadeTime = 0.5f)
    {
        if (SpreadSheet(depth: -1, alpha: 0.85f) is not { } sheet)
            yield break;
        var end = Clock.Now + hold;
        darkUntil = MathF.Max(darkUntil, end);
        while (Clock.Now < end && darkUntil >= end)
            yield return Wait.Frame;
        yield return StartRoutine(RemoveSheet(sheet, fadeTime, last: 1.1f));
    }

    /// <summary>What the board is dark for is over, and all of it is seen again. Blasts may darken it again.</summary>
    internal void LightUp()
    {
        darkUntil = 0;
        SpotlightOff();
    }

    // ---- The dark sheet ----

    private SceneObject? SpreadSheet(float depth, float alpha)
    {
        if (Templates.Load("Prefabs/GamePlay/BlackBg") is not { } template)
            return null;
        var sheet = template.Spawn(Object);
        sheet.LocalPosition = new Vector3(0, 0, depth);
        var picture = sheet.Require<SpriteView>();
        picture.Color = picture.Color.WithAlpha(0);
        picture.DoFade(alpha, 0.2f).SetEase(Ease.Linear);
        return sheet;
    }

    /// <param name="last">Seconds until the sheet is taken away. It has faded by then.</param>
    private static IEnumerator<Wait> RemoveSheet(SceneObject sheet, float fadeTime, float last)
    {
        if (sheet == null)
            yield break;
        sheet.Require<SpriteView>().DoFade(0, fadeTime).SetEase(Ease.Linear);
        yield return Wait.Seconds(last);
        Destroy(sheet);
    }

    // ---- The spotlight ----

    private const float LightTime = 0.15f;

    /// <summary>
    /// All that stands on a cell beside its sweet: the cell's own pictures, and things that are larger than a cell or
    /// lie on it.
    /// </summary>
    internal static readonly string[] HiddenCellParts =
    [
        "root", "bears", "worms", "FrozenFruit", "ring", "princess", "popsicle", "health", "bigBomb", "cone", "coneIce", "robotSaucer", "candyBagTeleport",
    ];

    /// <summary>What the spotlight has hidden. Some of it may have left its cell before the light is back.</summary>
    private readonly List<GroupAlpha> unlit = [];

    /// <summary>Fades out the whole board but the targets.</summary>
    /// <param name="exempt">Lists of things that stay in sight as well.</param>
    internal void SpotlightOn(IEnumerable<Cell> targets, params ReadOnlySpan<List<SceneObject>> exempt)
    {
        HashSet<object> shown = [.. targets];
        foreach (var things in exempt)
            shown.UnionWith(things);
        foreach (var cell in Grid)
        {
            foreach (var name in HiddenCellParts)
                Unlight(cell.Tile.Find(name));
            if (!shown.Contains(cell) && !shown.Contains(cell.Piece!))
                Unlight(cell.Piece);
        }

        foreach (var stick in Board.Sticks.All)
            Unlight(stick.Object);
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
        if (part != null)
            unlit.Add(part.GetOrAdd<GroupAlpha>());
    }

    /// <summary>One tween for all: those of the sweets are stopped when they leave the board.</summary>
    private static TweenHandle Fade(List<GroupAlpha> parts, float from, float to) =>
        Tween.Value(from, to, LightTime, alpha =>
        {
            foreach (var part in parts)
                if (part != null)
                    part.Alpha = alpha;
        });
}
