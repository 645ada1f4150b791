/*
 * Makes candies of the boss's colours cost him health, and flies a copy of each to his face.
 * FlyToBoss adds the points and starts the damage itself, while SendToBoss only animates the copy,
 * whose landing runs destroyCollectBossCandy for the sound, the hit effect and the copy's return.
 * Damage and flight are tied together only by the duration in speedCount, so that has to be set
 * before either starts.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Candies and birds that fly at the boss instead of to a goal.</summary>
public partial class GamePlay
{
    private const string Rocket = "Rocket";

    internal static bool IsUpright => OrientationDetector.instance.currentOrientation == OrientationDetector.Portrait;

    /// <summary>Where flights hit him: in the face.</summary>
    internal Vector3 BossTarget
    {
        get
        {
            // Falls back from the face to the container's position and then to zero, so a flight
            // gets an end point even without a boss figure.
            var boss = BossAnimationController.instance;
            if (boss != null && boss.Object.Find("figure/head/face") is { } face) return face.Position;
            return BossCharacterContainer == null ? Vector3.Zero : BossCharacterContainer.Position;
        }
    }

    private void FlyToBoss(BlockManager cell, SceneObject candy)
    {
        var colour = candy.Colour();
        var boss = GamePlayUI.instance == null ? null : GamePlayUI.instance.BossCharacter;
        if (boss == null || !IsOpen(Objective.BossHealth) || !ColorToDisplayForBoss.Contains(colour)) return;
        // A doughnut counts only for what is on its badge.
        var (extra, own) = (ExtraCount(candy), candy.IsKind(ObjectKind.Doughnut) ? 0 : 1);
        AddPoints(5 * (extra + own));
        speedCount = 0.8f;
        if (FlyingCopy(candy, BoardObject.CandyName(colour)) is { } copy && copy != null) SendToBoss(copy, boss, cell);

        // In percent of his health: with a bossHealthCount of 40, a single candy takes 200 / 40 =
        // 5, whatever its badge adds in points, and a doughnut with 3 on its badge takes 300 / 40
        // = 7.5. Math.Max keeps a count of 0 from dividing by zero. This runs even if no copy
        // could be made.
        var damage = (own == 1 ? 200f : extra * 100f) / Math.Max(bossHealthCount, 1);
        TotalReducedMoleHealth += damage;
        StartRoutine(reduceMoleHealth(damage, speedCount));
    }

    private void SendToBoss(SceneObject copy, SceneObject boss, BlockManager cell)
    {
        InTheAir.Add(copy);
        copy.Position = copy.Position with { Z = -1 };
        copy.SetLayer(InterfaceLayer, withChildren: true);
        var landing = new collectCandyComplete(copy, boss, cell, 0);
        // This tween is also the clock of the flight: its completion, not the end of the path
        // below, lands the copy.
        Tween.ScaleTo(copy, new TweenArgs
        {
            Scale = new Vector3(0.5f, 0.5f, 1),
            Time = speedCount,
            Ease = Ease.Linear,
            IgnoreTimeScale = true,
        }).OnComplete(Landing(copy, () => destroyCollectBossCandy(landing)));
        var head = BossTarget with { Z = -1 };
        if (IsUpright) copy.Add<SlerpTest6>().startAnimation(copy.Position, head, 0);
        else copy.DoPath([head + new Vector3(1.2f, -0.4f, 0) * ParticleSpawner.PartiplePoolRoot.WorldScale.X, head], speedCount).SetEase(Ease.Linear);
    }

    /// <summary>
    /// Skips the first character of the badge, so "+3" gives 3; a missing badge or a single
    /// character gives 0.
    /// </summary>
    private static int ExtraCount(SceneObject candy) =>
        candy.TextOf(CountBadge) is { Text.Length: > 1 } text ? text.Text[1..].TryParseInt(0) : 0;

    /// <summary>A candy has hit the boss. One that finds him gone goes back all the same.</summary>
    public void destroyCollectBossCandy(collectCandyComplete ccc)
    {
        var copy = ccc.candySmall;
        if (copy == null) return;
        CountLanded(ccc, copy);
        if (ccc.targetObj != null && ccc.targetObj.ActiveInTree)
        {
            var isRocket = copy.Name == Rocket;
            if (BossAnimationController.instance != null)
                BossAnimationController.instance.playAudioOneShot(isRocket
                    ? BossAnimationController.instance.BossRocketHit
                    : Chance.Pick(BossAnimationController.instance.BossHitSounds));
            var picture = copy.Get<sp2dSprite>();
            // While isWarmHit is set, the hit is heard but its effect is not shown.
            if (!isRocket && !isWarmHit && picture != null) ShowBossHit("Boss_hit_" + ColourIn(picture.Sprite), GamePlayUI.instance!.Object);
        }

        ReturnCopy(copy);
    }

    internal void ShowBossHit(string effect, SceneObject? parent)
    {
        if (BossCharacterContainer == null) return;
        var hit = ParticleSpawner.ParticlePool.Spawn(effect, parent, BossTarget with { Z = -1 });
        if (hit != null) hit.LocalScale = Vector3.One;
    }
}
