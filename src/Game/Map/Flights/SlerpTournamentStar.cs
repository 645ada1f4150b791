using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Flies from a won level to the button of its tournament, aside first and then into it.</summary>
public sealed class SlerpTournamentStar : Component
{
    private const float FirstTime = 1, SecondTime = 1.25f, EndScale = 0.35f;

    /// <param name="count">1 flies to the left first, 3 to the right.</param>
    /// <param name="doScaleButton">Its arrival makes the button jump.</param>
    public void startAnimation(Vector3 sPos, Vector3 ePos, float delay, float timeTravel, int count, bool doScaleButton)
    {
        var side = new Vector3(count switch { 1 => -0.5f, 3 => 0.5f, _ => 0 }, 0, 0);
        Object.DoScale(1, FirstTime).SetEase(Ease.InBack);
        Object.DoPath([sPos with { Z = 0 }, side], FirstTime).SetEase(Ease.InBack).OnComplete(() => Play(map => map.StarWoosh));
        Object.DoScale(EndScale, SecondTime).SetDelay(FirstTime).SetEase(Ease.InBack);
        Object.DoPath([side + new Vector3(0.5f, -0.75f, 0), ePos], SecondTime).SetDelay(FirstTime).SetEase(Ease.InBack).OnComplete(() =>
        {
            if (doScaleButton && EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.StarButtonAnimation();
            Play(map => map.StarHit);
            Destroy(Object);
        });
    }

    private static void Play(Func<EpisodeScreenManager, string> sound)
    {
        if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.Object.audio_playOneShot(sound(EpisodeScreenManager.instance));
    }
}
