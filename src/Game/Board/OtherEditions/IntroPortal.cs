using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The second half of <see cref="IntroShow"/>, which only other editions show: a portal opens, and the three stars fly
/// into it. Portal, stars and their places are parts of templates, and are found there by name.
/// </summary>
public sealed class IntroPortal : PartOfBoard
{
    /// <summary>The size of a star that hovers over the board and later over the map, in units of the window.</summary>
    internal const float StarWidth = 113.6f;

    /// <summary>Of the portal, and of the head of the screen while it is open.</summary>
    private const float Depth = -200;

    internal IEnumerator<Wait> Open(LevelScreen screen)
    {
        const float flashTime = 0.2f,
            openingTime = 1,
            floatingTime = 0.8f,
            rest = 3,
            headOutOfSight = -480;
        var canvas = GameUIController.Instance.UICanvas;
        var board = LevelController.Instance!.BoardRoot;
        var portal = board == null ? null : board.Find("intro");
        var stars = canvas == null ? null : canvas.Find("starfloat");
        if (portal == null || stars == null || screen.StarPanel == null || screen.TopPanel == null)
            yield break;

        PlaceStarsOverBar(stars, screen.StarPanel);
        portal.ShowPart("flash", isShown: true);
        yield return Wait.Seconds(flashTime);
        MoveToWindow(portal, canvas!);
        screen.TopPanel.LocalPosition = screen.TopPanel.LocalPosition with { Z = Depth };
        yield return Wait.Seconds(openingTime);
        yield return StartRoutine(SendStarsIntoPortal(screen, stars, portal));

        IntroductionSounds.PlayOnce(sounds => sounds.WindChimes);
        for (var star = 1; star <= Score.MaxStars; star++)
            LetStarFloat(stars, star);
        yield return Wait.Seconds(floatingTime);

        screen.TopPanel.SetActive(false);
        screen.TopPanel.AnchoredPosition = new Vector2(0, headOutOfSight);
        yield return Wait.Seconds(rest);
    }

    /// <summary>One star after the other. With the second, the head of the screen begins to move, too.</summary>
    private static IEnumerator<Wait> SendStarsIntoPortal(LevelScreen screen, SceneObject stars, SceneObject portal)
    {
        const float betweenStars = 0.3f,
            lastFlight = 0.7f,
            heightOfHead = -10,
            headTime = 1;
        SendStar(screen, stars, star: 1, turn: 225);
        yield return Wait.Seconds(betweenStars);

        portal.ShowPart("speed rings", isShown: true);
        portal.ShowPart("speed particles", isShown: true);
        SendStar(screen, stars, star: 2, turn: 140);
        var head = screen.TopPanel!;
        head.DoLocalMove(head.LocalPosition with { Y = heightOfHead }, headTime).SetEase(Ease.Linear);
        yield return Wait.Seconds(betweenStars);

        SendStar(screen, stars, star: 3, turn: 0);
        yield return Wait.Seconds(lastFlight);
    }

    private static SceneObject FlyingStar(SceneObject stars, int star) => stars.Require($"star_float{star}");

    /// <summary>Each star begins where the bar has it. The first one flies in front of the others.</summary>
    private static void PlaceStarsOverBar(SceneObject stars, SceneObject starPanel)
    {
        const float depthOfFirst = -5.4f,
            depthOfOthers = -5;
        for (var star = 1; star <= Score.MaxStars; star++)
        {
            var flying = FlyingStar(stars, star);
            var place = starPanel.Find($"star-{star}");
            if (place != null)
                flying.Position = place.Position;
            flying.LocalPosition = flying.LocalPosition with { Z = star == 1 ? depthOfFirst : depthOfOthers };
            flying.ShowPart("try trail", isShown: true);
        }
    }

    /// <summary>Moves the portal from the board to the window, whose units are a hundredth of the board's.</summary>
    private static void MoveToWindow(SceneObject portal, SceneObject canvas)
    {
        const float scale = 100,
            aboveMiddle = 90;
        portal.ShowPart("swirlbg", isShown: true);
        portal.ShowPart("portal inside", isShown: true);
        canvas.ShowPart("cloud", isShown: true);
        portal.SetLayer(AboveDarkness, withChildren: true);
        portal.SetParent(canvas, keepWorldTransform: false);
        portal.LocalPosition = new Vector3(0, aboveMiddle, Depth);
        portal.LocalScale = new Vector3(scale, scale, 1);
    }

    /// <summary>A star leaves the bar and grows on its way into the portal.</summary>
    /// <param name="turn">Degrees by which it turns.</param>
    private static void SendStar(LevelScreen screen, SceneObject stars, int star, float turn)
    {
        const float growthTime = 0.5f,
            turnTime = 1,
            depthOfPortal = -8;
        var flying = FlyingStar(stars, star);
        flying.LocalScale = Vector3.One;
        flying.SetActive(true);
        screen.StarPanel!.ShowPart($"star-{star}", isShown: false);
        flying.DoScale(new Vector3(StarWidth, StarWidth, 1), growthTime).SetEase(Ease.Linear);
        if (turn != 0)
            flying.DoRotate(turn, turnTime, wholeTurn: true).SetEase(Ease.Linear);
        IntroductionSounds.PlayOnce(sounds => sounds.MagicalSwish);
        var target = stars.Require($"state star{star}").Position with { Z = depthOfPortal };
        flying.GetOrAdd<StarFlight>().StartAnimation(flying.Position, target);
    }

    /// <summary>A star shakes, and leaves a light where it will land on the map.</summary>
    private static void LetStarFloat(SceneObject stars, int star)
    {
        const float depthOfLight = -11000;
        var flying = FlyingStar(stars, star);
        var figure = flying.Find($"Star_Perspective{star}");
        if (figure != null && figure.Get<StateAnimator>() is { } animator)
            animator.SetBool(star == 2 ? "Infinity" : "shake", true);
        flying.ShowPart("try trail", isShown: false);
        flying.ShowPart($"Star_Perspective{star}/star_float trail update", isShown: true);

        var landing = stars.Find($"star_land{star}");
        if (landing == null)
            return;
        landing.SetActive(true);
        landing.Position = flying.Position;
        landing.LocalPosition = landing.LocalPosition with { Z = depthOfLight };
    }
}
