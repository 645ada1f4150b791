using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The board goes dark while a special plays. Blasts darken it once in a cascade step.</summary>
public partial class GamePlay
{
    [PerStep]
    public bool shownBlackBg;

    public IEnumerator<Wait> BlackBgAnim() => DimForBlast(0.4f);

    public IEnumerator<Wait> BlackBgAnimForSurprise() => DimForBlast(0.4f);

    public IEnumerator<Wait> BlackBgAnimForBlast() => DimForBlast(0.8f);

    public IEnumerator<Wait> BlackBgAnimForButterfly() => Dim(-1, 0.85f, 3, 1, 1.1f);

    public IEnumerator<Wait> BlackBgAnimForButterfly1(float waitTill) => Dim(-1, 0.85f, waitTill, 0.5f, 1.1f);

    /// <summary>A new star does not darken a board that is dark.</summary>
    public IEnumerator<Wait> BlackBgAnimForStar()
    {
        if (Object.Find(Darkness) == null) yield return StartRoutine(Dim(-1, 0.85f, 1.5f, 1, 1.1f));
    }

    private IEnumerator<Wait> DimForBlast(float hold)
    {
        if (shownBlackBg) yield break;
        shownBlackBg = true;
        yield return StartRoutine(Dim(0, 0.7f, hold, 0.3f, 0.4f));
    }

    /// <param name="last">From the start of the fading until the sheet is gone.</param>
    private IEnumerator<Wait> Dim(float depth, float alpha, float hold, float fadeOut, float last)
    {
        if (Templates.Load("Prefabs/GamePlay/BlackBg") is not { } template) yield break;
        var sheet = template.Spawn(Object);
        sheet.LocalPosition = new Vector3(0, 0, depth);
        var picture = sheet.Require<SpriteView>();
        picture.Color = picture.Color.WithAlpha(0);
        picture.DoFade(alpha, 0.2f).SetEase(Ease.Linear);
        yield return Wait.Seconds(hold);
        if (sheet == null) yield break;
        picture.DoFade(0, fadeOut).SetEase(Ease.Linear);
        yield return Wait.Seconds(last);
        Destroy(sheet);
    }
}
