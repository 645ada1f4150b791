using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The three crowns above the bar of wins in a row. Those that the player does not have are pale.</summary>
/// <param name="pictures">Bronze, silver and gold.</param>
internal sealed class StreakCrowns(List<SceneObject> pictures)
{
    private const float DimmedOpacity = 0.45f;

    internal void Show(CrownKind reached)
    {
        for (var i = 0; i < pictures.Count; i++)
        {
            var crown = (CrownKind)(i + 1);
            pictures[i].Require<ImageView>().Color = new Color(1, 1, 1, crown <= reached ? 1 : DimmedOpacity);
        }
    }

    /// <summary>The crown grows for a moment, and glitters.</summary>
    /// <param name="time">Seconds.</param>
    internal void Celebrate(CrownKind reached, float time)
    {
        const float largest = 1.35f,
            glitterSize = 1.4f;
        if (pictures.ElementAtOrDefault((int)reached - 1) is not { } crown)
            return;
        crown.DoScale(largest, time / 2).SetEase(Ease.OutBack).OnComplete(() => crown.DoScale(1, time / 2));
        ParticleSpawner.SpawnBehind(crown, "crown_unlock", glitterSize);
    }
}
