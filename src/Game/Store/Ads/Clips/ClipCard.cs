using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The last picture of an advertising clip, with the advertised game's hero and title. The card darkens the film, its
/// rays turn, its hero rises from below and sways, and then its title pops up.
/// </summary>
internal sealed class ClipCard
{
    /// <summary>Seconds in which the card, its hero and its title appear, each.</summary>
    internal const float FadeTime = 0.5f;

    /// <summary>Seconds until the title begins to appear.</summary>
    private const float TitleDelay = 0.3f;

    private const float Darkness = 0.6f;

    private const float RayDegreesPerSecond = 15,
        SwayDegrees = 3,
        SwaySpeed = 3;

    private static readonly Vector2 HeroPosition = new(190, -20);

    /// <summary>How far below its position the hero comes from.</summary>
    private const float HeroRise = 420;

    private readonly SceneObject card;

    internal ClipCard(string game, SceneObject? parent) =>
        card = Templates.Load(TemplateOf(game))!.Spawn(parent, active: false);

    /// <summary>The picture around the film is covered with it, too.</summary>
    internal Color Color => card.Require<ImageView>().Color;

    internal static bool Exists(string game) => Templates.Exists(TemplateOf(game));

    private static string TemplateOf(string game) => "Clips/Card-" + game;

    internal void Destroy() => EngineObject.Destroy(card);

    /// <param name="time">Seconds since the card has appeared; below 0 before that.</param>
    internal void Show(float time)
    {
        card.SetActive(time > 0);
        if (time <= 0)
            return;

        card.Require<ImageView>().Alpha = Darkness * MathF.Min(time / FadeTime, 1);
        card.Require("rays").LocalAngle = time * RayDegreesPerSecond;

        var hero = card.Require("hero");
        var missingRise = HeroRise * (1 - Eases.At(Ease.OutBack, time / FadeTime));
        hero.AnchoredPosition = HeroPosition - new Vector2(0, missingRise);
        hero.LocalAngle = MathF.Sin(time * SwaySpeed) * SwayDegrees;

        var titleScale = Eases.At(Ease.OutBack, (time - TitleDelay) / FadeTime);
        card.Require("title").LocalScale = new Vector3(titleScale, titleScale, 1);
    }
}
