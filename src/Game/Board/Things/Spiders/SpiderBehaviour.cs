using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What <see cref="Spiders"/> do in their own way, where all creatures do something, such as jumping or taking a hit.
/// The spider that players see is a figure below the creature's piece, which <see cref="Spider"/> animates.
/// </summary>
internal sealed class SpiderBehaviour : CreatureBehaviour
{
    /// <summary>The name of the figure below its piece.</summary>
    private const string Figure = "SpiderObject";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForFirstHit = 1000;

    /// <summary>Seconds that a spider takes before it jumps up: with a laugh, and without one.</summary>
    internal const float LaughTime = 1.5f,
        CrouchTime = 0.37f;

    private const float DeathTime = 0.8f;

    /// <summary>In front of the sweets around it.</summary>
    private static readonly Vector3 FigurePlace = new(0, 0, -1.01f);

    internal override string WordInName => "spider";

    internal override string SmallFigure => "SpiderSmall";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    internal override int JumpPoints => 500;

    internal override void ApplyLook(Board board, SceneObject creature, bool fromEgg)
    {
        Board.ReplacePicture(creature, "GamePlay/SpiderObject", Figure, FigurePlace);
        board.Spiders.SpidersOnBoard.Add(creature);
    }

    internal override void Hurt(Board board, SceneObject creature, Cell cell)
    {
        var spider = SpiderIn(creature);
        if (spider != null)
            spider.TakeHit();
        board.AddPoints(PointsForFirstHit);
    }

    internal override void Recover(Board board, SceneObject creature)
    {
        var spider = SpiderIn(creature);
        if (spider != null)
            spider.Recover();
    }

    internal override void OnBeaten(Board board, SceneObject creature) => board.Spiders.CountBeaten(creature);

    internal override IEnumerator<Wait> PlayExit(Board board, SceneObject figure, Cell cell)
    {
        if (SpiderSounds.Instance != null)
            board.PlaySound(SpiderSounds.Instance.SpiderDeath);
        yield return Wait.Seconds(DeathTime);
        EngineObject.Destroy(figure);
    }

    internal override float Crouch(Board board, SceneObject creature)
    {
        var spider = SpiderIn(creature);
        if (spider == null)
            return 0;

        if (board.Spiders.ShouldLaugh)
        {
            spider.Play(Spider.Movement.LaughAndJumpUp);
            return LaughTime;
        }

        spider.Play(Spider.Movement.JumpUp);
        return CrouchTime;
    }

    internal override void Jump(SceneObject creature, Cell to) => Spiders.ShowJump(creature, to, creature.Position.Z);

    internal override void ShowLanding(Board board, SceneObject creature)
    {
        var spider = SpiderIn(creature);
        if (spider != null)
            spider.Play(Spider.Movement.Land);
    }

    /// <summary>A spider jumps in front of the other pieces. Afterwards it stands among them again.</summary>
    internal override void Settle(SceneObject creature) =>
        creature.LocalPosition = creature.LocalPosition with { Z = 0 };

    /// <summary>
    /// Null for a creature without a figure. Callers compare with "== null", which is also true of a figure that has
    /// been destroyed.
    /// </summary>
    private static Spider? SpiderIn(SceneObject creature)
    {
        var figure = creature.Find(Figure);
        return figure == null ? null : figure.Get<Spider>();
    }
}
