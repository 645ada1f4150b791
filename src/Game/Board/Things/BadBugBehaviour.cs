using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Bad bugs sleep between their jumps, and leave covers over the cells where they sat. No goal counts them.
/// </summary>
internal sealed class BadBugBehaviour : CreatureBehaviour
{
    /// <summary>The bug's figure below its piece, and the part of it that moves.</summary>
    private const string Look = "Devil",
        MovingPart = "negative bug animation",
        Figure = Look + "/" + MovingPart;

    /// <summary>Parts of the figure: its lamp while the bug is well, and after a hit.</summary>
    private const string Lamp = "bulb1",
        HurtLamp = "bulb2";

    /// <summary>
    /// Faces of the figure: the usual one, a laughing one, and those that flash up at a hit, asleep or awake.
    /// </summary>
    private const string UsualFace = "had-11",
        LaughingFace = "UpperPart_laugh",
        HitAsleep = "sleepHit",
        HitAwake = "awakHit";

    /// <summary>Effects beside the moving part: one while the bug flies, the other until it comes to rest.</summary>
    private const string FlightEffect = Look + "/negative-demon-fly",
        RestlessEffect = Look + "/negative-demon-move";

    /// <summary>The flight effect of the small figure that leaves the board.</summary>
    private const string SmallFlightEffect = "negative-demon-fly";

    internal override string Mark => ",bugN";

    internal override string SmallFigure => "DevilSmall";

    internal override void Dress(Board board, SceneObject creature, bool fromEgg)
    {
        var look = Board.Dress(creature, "Popups/" + Look, Look, new Vector3(0, 0, -2));
        if (look == null)
            return;
        // Eggs have the same template, but show other parts of it.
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
        figure.ShowPart(Lamp, false);
        figure.ShowPart(HurtLamp, true);
    }

    private static void FlashFace(SceneObject figure)
    {
        var isAsleep = figure.Find("negative Zzz") is { ActiveSelf: true };
        var face = figure.Find(isAsleep ? HitAsleep : HitAwake);
        var flash = face == null ? null : face.Get<SpriteView>();
        if (flash == null)
            return;
        flash.Color = Color.White;
        flash.DoFade(0, 0.3f).SetDelay(0.21f).SetEase(Ease.Linear);
    }

    internal override void Recover(Board board, SceneObject creature)
    {
        if (creature.Find(Figure) is { } figure)
            board.StartRoutine(Cure(figure));
    }

    private static IEnumerator<Wait> Cure(SceneObject figure)
    {
        var cure = AddPart(figure, "Particles/Prefabs/relife bug", "relife bug", new Vector3(0, -0.3f, -0.2f));
        yield return Wait.Seconds(0.8f);
        if (figure == null)
            yield break;
        figure.ShowPart(Lamp, true);
        figure.ShowPart(HurtLamp, false);
        yield return Wait.Seconds(0.3f);
        EngineObject.Destroy(cure);
    }

    internal override void CountBeaten(Board board, SceneObject creature) { }

    internal override IEnumerator<Wait> Leave(Board board, SceneObject figure, Cell cell)
    {
        var height = figure.Position.Y;
        figure.ShowPart(SmallFlightEffect, true);
        figure.DoScale(1.3f, 0.5f).SetEase(Ease.Linear);
        figure.DoMoveY(height + 0.6f, 0.4f).SetEase(Ease.Linear);
        yield return Wait.Seconds(0.4f);
        if (figure != null)
            figure.DoMoveY(-10, 1.5f).SetEase(Ease.InCubic).OnComplete(() => EngineObject.Destroy(figure));
    }

    internal override void ShowTakeOff(Board board, SceneObject creature, Vector3 place)
    {
        // Spiders laugh before some of their jumps. If they had no room to jump, a bad bug that jumps next laughs for
        // them. Any take-off ends this, so of several bugs only the first one does.
        if (board.Spiders.ShouldSpiderLaugh)
            ShowFace(creature, laughs: true);

        ParticleSpawner.ParticlePool.Spawn("devil move", position: place with { Z = -6 });
        creature.ShowPart(FlightEffect, true);
    }

    internal override void ShowLanding(Board board, SceneObject creature)
    {
        var jumpsEveryMove = board.Creatures.IntervalOf(Creatures.BadBug) == 1;
        if (!jumpsEveryMove)
        {
            creature.ShowPart(RestlessEffect, false);
            Trigger(creature, Figure, "TransitToIdle");
        }

        ShowFace(creature, laughs: false);
    }

    internal override void Settle(SceneObject creature) => creature.ShowPart(FlightEffect, false);

    private static void ShowFace(SceneObject creature, bool laughs)
    {
        if (creature.Find(Figure) is not { } figure)
            return;
        figure.ShowPart(UsualFace, !laughs);
        figure.ShowPart(LaughingFace, laughs);
    }
}
