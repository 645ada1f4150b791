using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Bad bugs leave covers over the cells where they sat. No goal counts them.</summary>
internal sealed class BadBugBehaviour : CreatureBehaviour
{
    /// <summary>
    /// The bug's figure below its piece, and the part of it that moves. Templates call bad bugs devils.
    /// </summary>
    private const string RootName = "Devil",
        MovingPart = "negative bug animation",
        Figure = RootName + "/" + MovingPart;

    /// <summary>
    /// Effects while it jumps, and while it is awake. The small figure that leaves the board has the first one, too.
    /// </summary>
    private const string FlightEffect = "negative-demon-fly",
        AwakeEffect = "negative-demon-move";

    // One of the two lamps is shown, and one of the first two faces. A hit flashes another face over it.

    private const string NormalLamp = "bulb1",
        HurtLamp = "bulb2";

    private const string NormalFace = "had-11",
        LaughingFace = "UpperPart_laugh",
        FaceWhenHitAsleep = "sleepHit",
        FaceWhenHitAwake = "awakHit";

    internal override string WordInName => "bugN";

    internal override string SmallFigure => "DevilSmall";

    internal override void ApplyLook(Board board, SceneObject creature, bool fromEgg)
    {
        var look = Board.ReplacePicture(creature, "Popups/" + RootName, RootName, new Vector3(0, 0, -2));
        if (look == null)
            return;
        // Eggs have the same template, but show other parts of it. Bugs without an egg appear with its burst, too.
        look.ShowPart(MovingPart, true);
        look.ShowPart("devil egg break", true);
        foreach (var partOfEgg in (string[])["egg", "body/eggshell", "body/UpperPart"])
            look.ShowPart(partOfEgg, false);
    }

    internal override void Hurt(Board board, SceneObject creature, Cell cell)
    {
        if (creature.Find(Figure) is not { } figure)
            return;
        FlashFace(figure);
        ShowLamp(figure, isHurt: true);
    }

    private static void FlashFace(SceneObject figure)
    {
        const float timeToSee = 0.21f,
            timeToFade = 0.3f;
        var isAsleep = figure.Find("negative Zzz") is { ActiveSelf: true };
        var face = figure.Find(isAsleep ? FaceWhenHitAsleep : FaceWhenHitAwake);
        var flash = face == null ? null : face.Get<SpriteView>();
        if (flash == null)
            return;
        flash.Color = Color.White;
        flash.DoFade(0, timeToFade).SetDelay(timeToSee).SetEase(Ease.Linear);
    }

    internal override void Recover(Board board, SceneObject creature)
    {
        if (creature.Find(Figure) is { } figure)
            board.StartRoutine(Cure(figure));
    }

    private static IEnumerator<Wait> Cure(SceneObject figure)
    {
        const float timeToCure = 0.8f,
            timeToFade = 0.3f;
        var cure = AddPart(figure, "Particles/Prefabs/relife bug", "relife bug", new Vector3(0, -0.3f, -0.2f));
        yield return Wait.Seconds(timeToCure);
        if (figure == null)
            yield break;
        ShowLamp(figure, isHurt: false);
        yield return Wait.Seconds(timeToFade);
        EngineObject.Destroy(cure);
    }

    private static void ShowLamp(SceneObject figure, bool isHurt)
    {
        figure.ShowPart(NormalLamp, !isHurt);
        figure.ShowPart(HurtLamp, isHurt);
    }

    internal override void OnBeaten(Board board, SceneObject creature) { }

    internal override IEnumerator<Wait> PlayExit(Board board, SceneObject figure, Cell cell)
    {
        const float timeToRise = 0.4f,
            timeToFall = 1.5f,
            belowScreen = -10;
        figure.ShowPart(FlightEffect, true);
        figure.DoScale(1.3f, 0.5f).SetEase(Ease.Linear);
        figure.DoMoveY(figure.Position.Y + 0.6f, timeToRise).SetEase(Ease.Linear);
        yield return Wait.Seconds(timeToRise);
        if (figure == null)
            yield break;
        var fall = figure.DoMoveY(belowScreen, timeToFall).SetEase(Ease.InCubic);
        fall.OnComplete(() => EngineObject.Destroy(figure));
    }

    internal override void ShowTakeOff(Board board, SceneObject creature, Vector3 place)
    {
        // Spiders decide whether the creatures of a move laugh.
        if (board.Spiders.ShouldLaugh)
            ShowFace(creature, laughs: true);

        ParticleSpawner.ParticlePool.Spawn("devil move", position: place with { Z = -6 });
        creature.ShowPart(RootName + "/" + FlightEffect, true);
    }

    internal override void ShowLanding(Board board, SceneObject creature)
    {
        var jumpsEveryMove = board.Creatures.IntervalOf(Creatures.BadBug) == 1;
        if (!jumpsEveryMove)
        {
            creature.ShowPart(RootName + "/" + AwakeEffect, false);
            TriggerAnimation(creature, Figure, "TransitToIdle");
        }

        ShowFace(creature, laughs: false);
    }

    internal override void Settle(SceneObject creature) => creature.ShowPart(RootName + "/" + FlightEffect, false);

    private static void ShowFace(SceneObject creature, bool laughs)
    {
        if (creature.Find(Figure) is not { } figure)
            return;
        figure.ShowPart(NormalFace, !laughs);
        figure.ShowPart(LaughingFace, laughs);
    }
}
