using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Cleared sweets of the boss's colours fly at him and hurt him.</summary>
public sealed class BossSweets : BoardPart
{
    /// <summary>In front of the board and of him.</summary>
    private const float Depth = -1;

    private const int PointsPerSweet = 5;

    /// <summary>
    /// A sweet counts for so many of the hits that beat him. All levels with a boss were made for this number.
    /// </summary>
    internal const int HitsPerSweet = 2;

    /// <summary>Sends a copy of a cleared sweet or doughnut at him, if he minds its colour.</summary>
    internal void Send(SceneObject piece)
    {
        var boss = LevelScreen.Instance == null ? null : LevelScreen.Instance.BossCharacter;
        var hurtsBoss = Board.Goals.IsOpen(Objective.BossHealth) && Board.Boss.Colours.Contains(piece.Colour());
        if (boss == null || !hurtsBoss)
            return;

        var (points, hits) = WorthOf(piece);
        AddPoints(points);
        var flightTime = Board.FlightTimes.ChooseForSweet();
        var copy = Board.SweetCopies.ReplaceWithTrail(piece);
        if (copy != null)
            FlyToBoss(copy, boss, flightTime);
        Board.BossDamage.ScheduleSweetHit(Board.Boss.PercentOf(hits), flightTime);
    }

    /// <summary>
    /// A doughnut that counts for three sweets brings their points, but only three hits. A single sweet brings more
    /// than one hit.
    /// </summary>
    private static (int Points, int Hits) WorthOf(SceneObject piece)
    {
        var onBadge = SweetBadge.ExtraOf(piece);
        if (piece.IsKind(PieceKind.Doughnut))
            return (PointsPerSweet * onBadge, onBadge);
        return (PointsPerSweet * (1 + onBadge), HitsPerSweet);
    }

    private void FlyToBoss(SceneObject copy, SceneObject boss, float time)
    {
        PendingFlights.Add(copy);
        copy.Position = copy.Position with { Z = Depth };
        copy.SetLayer(LitLayer, withChildren: true);
        var shrunk = new TweenArgs
        {
            Scale = new Vector3(0.5f, 0.5f, 1),
            Time = time,
            Ease = Ease.Linear,
            IgnoreTimeScale = true,
        };
        Tween.ScaleTo(copy, shrunk).OnComplete(Board.GoalFlights.MakeLanding(copy, () => Arrive(copy, boss)));

        var face = Board.BossFigure.Face with { Z = Depth };
        if (IsPortrait)
            copy.Add<PortraitBossHitFlight>().StartAnimation(copy.Position, face);
        else
            copy.DoPath([BesideFace(face), face], time).SetEase(Ease.Linear);
    }

    /// <summary>In a wide window, sweets reach his face from the right, and from a little below.</summary>
    private static Vector3 BesideFace(Vector3 face)
    {
        const float toTheRight = 1.2f,
            below = 0.4f;
        var boardScale = ParticleSpawner.ParticlePoolRoot.WorldScale.X;
        return face + new Vector3(toTheRight, -below, 0) * boardScale;
    }

    /// <summary>The copy of a sweet goes back to the pool, even if the boss is no longer there.</summary>
    private void Arrive(SceneObject copy, SceneObject boss)
    {
        if (copy == null)
            return;
        Board.SweetRows.Land(copy);
        var isBossThere = boss != null && boss.ActiveInTree;
        if (isBossThere)
            ShowHitOf(copy);
        SweetCopies.Return(copy);
    }

    private void ShowHitOf(SceneObject copy)
    {
        var boss = BossAnimations.Instance;
        if (boss != null)
            boss.PlaySound(Chance.Pick(BossSounds.HitBySweet));
        if (!Board.BossHealing.IsHealedInMove)
            Board.BossFigure.ShowHit("Boss_hit_" + SweetCopies.ColourOf(copy), LevelScreen.Instance!.Object);
    }
}
