using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lays a dark sheet over the cells for a moment, but below the pieces, which stay bright. It is darker while something
/// larger happens than while specials blast.
/// </summary>
public sealed class Dimming : BoardPart
{
    private const float BlastAlpha = 0.7f,
        DeepAlpha = 0.85f;

    private const float DarkenTime = 0.2f;

    /// <summary>Name of a darkness over the board: a copy of the template BlackBg.</summary>
    internal const string SheetName = "BlackBg(Clone)";

    [PerStep]
    private bool isDimmedInStep;

    /// <summary>
    /// Game time until which the board is deeply dark: the latest end of all deep darknesses. Blasts do not darken it
    /// again before.
    /// </summary>
    private float darkUntil;

    /// <summary>How often <see cref="LightUp"/> was called. Each time, it ends the darknesses that there are.</summary>
    private int lightUps;

    // ---- A blast: the board gets a little darker, once in each step of a cascade ----

    internal IEnumerator<Wait> DimForLine() => DimForBlast(hold: 0.4f);

    internal IEnumerator<Wait> DimForGift() => DimForBlast(hold: 0.4f);

    internal IEnumerator<Wait> DimForSquare() => DimForBlast(hold: 0.8f);

    /// <summary>For two specials at once: dark until their rockets have passed.</summary>
    internal IEnumerator<Wait> DimForCombination() => DimForBlast(hold: 1.3f);

    /// <param name="hold">Seconds until it gets light again.</param>
    private IEnumerator<Wait> DimForBlast(float hold)
    {
        // A second sheet would turn a dark board black, and what a power has lit would turn dark as it goes back.
        if (isDimmedInStep || Clock.GameTime < darkUntil || Board.Aim.HasAnythingLit)
            yield break;
        isDimmedInStep = true;
        if (AddSheet(depth: 0, BlastAlpha) is not { } sheet)
            yield break;
        yield return Wait.Seconds(hold);
        yield return StartRoutine(RemoveSheet(sheet, fadeTime: 0.3f, removalTime: 0.4f));
    }

    // ---- Something larger: the board gets deeply dark ----

    internal IEnumerator<Wait> DimForColourBomb() => DimDeeply(hold: 3, fadeTime: 1);

    /// <summary>A new star does not darken a board that is dark.</summary>
    internal IEnumerator<Wait> DimForStar()
    {
        if (Object.Find(SheetName) == null)
            yield return StartRoutine(DimDeeply(hold: 1.5f, fadeTime: 1));
    }

    /// <param name="hold">Seconds until it gets light again, unless <see cref="LightUp"/> ends the darkness
    /// before.</param>
    internal IEnumerator<Wait> DimDeeply(float hold, float fadeTime = 0.5f)
    {
        if (AddSheet(depth: -1, DeepAlpha) is not { } sheet)
            yield break;
        var end = Clock.GameTime + hold;
        darkUntil = MathF.Max(darkUntil, end);
        var lightUpsBefore = lightUps;
        while (Clock.GameTime < end && lightUps == lightUpsBefore)
            yield return Wait.Frame;
        yield return StartRoutine(RemoveSheet(sheet, fadeTime, removalTime: 1.1f));
    }

    /// <summary>
    /// Ends a deep darkness and the spotlight before their time: what the board was dark for is over. Blasts may darken
    /// it again.
    /// </summary>
    internal void LightUp()
    {
        lightUps++;
        darkUntil = 0;
        Board.Spotlight.TurnOff();
    }

    // ---- The dark sheet ----

    private SceneObject? AddSheet(float depth, float alpha)
    {
        if (Templates.Load("Prefabs/GamePlay/BlackBg") is not { } template)
            return null;
        var sheet = template.Spawn(Object);
        sheet.LocalPosition = new Vector3(0, 0, depth);
        var picture = sheet.Require<SpriteView>();
        picture.Color = picture.Color.WithAlpha(0);
        picture.DoFade(alpha, DarkenTime).SetEase(Ease.Linear);
        return sheet;
    }

    /// <param name="removalTime">Seconds until the sheet is taken away. It has faded by then.</param>
    private static IEnumerator<Wait> RemoveSheet(SceneObject sheet, float fadeTime, float removalTime)
    {
        if (sheet == null)
            yield break;
        sheet.Require<SpriteView>().DoFade(0, fadeTime).SetEase(Ease.Linear);
        yield return Wait.Seconds(removalTime);
        Destroy(sheet);
    }
}
