using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Candies and birds that fly at the boss instead of to a goal.</summary>
public sealed partial class Boss
{
    private const string Rocket = "Rocket";

    /// <summary>Health of the boss in percent.</summary>
    private const float RocketDamage = 8;

    /// <summary>Where flights hit him: in the face.</summary>
    internal Vector3 BossTarget
    {
        get
        {
            var boss = BossAnimationController.instance;
            if (boss != null && boss.Object.Find("figure/head/face") is { } face) return face.Position;
            return BossCharacterContainer == null ? Vector3.Zero : BossCharacterContainer.Position;
        }
    }

    internal void FlyToBoss(BlockManager cell, SceneObject candy)
    {
        var colour = candy.Colour();
        var boss = GamePlayUI.instance == null ? null : GamePlayUI.instance.BossCharacter;
        if (boss == null || !Board.Goals.IsOpen(Objective.BossHealth) || !ColorToDisplayForBoss.Contains(colour)) return;
        // A doughnut counts only for what is on its badge.
        var (extra, own) = (ExtraCount(candy), candy.IsKind(ObjectKind.Doughnut) ? 0 : 1);
        AddPoints(5 * (extra + own));
        var time = Board.GoalFlights.TimeOfSweet();
        if (Board.GoalFlights.FlyingCopy(candy, BoardObject.CandyName(colour)) is { } copy && copy != null) SendToBoss(copy, boss, cell, time);

        var damage = (own == 1 ? 200f : extra * 100f) / Math.Max(bossHealthCount, 1);
        Hit(damage, time);
    }

    private void SendToBoss(SceneObject copy, SceneObject boss, BlockManager cell, float time)
    {
        InTheAir.Add(copy);
        copy.Position = copy.Position with { Z = -1 };
        copy.SetLayer(InterfaceLayer, withChildren: true);
        var landing = new collectCandyComplete(copy, boss, cell, 0);
        Tween.ScaleTo(copy, new TweenArgs
        {
            Scale = new Vector3(0.5f, 0.5f, 1),
            Time = time,
            Ease = Ease.Linear,
            IgnoreTimeScale = true,
        }).OnComplete(Board.GoalFlights.Landing(copy, () => destroyCollectBossCandy(landing)));
        var head = BossTarget with { Z = -1 };
        if (IsUpright) copy.Add<SlerpTest6>().startAnimation(copy.Position, head, 0);
        else copy.DoPath([head + new Vector3(1.2f, -0.4f, 0) * ParticleSpawner.PartiplePoolRoot.WorldScale.X, head], time).SetEase(Ease.Linear);
    }

    private static int ExtraCount(SceneObject candy) =>
        candy.TextOf(CountBadge) is { Text.Length: > 1 } text ? text.Text[1..].TryParseInt(0) : 0;

    /// <summary>A candy has hit the boss. One that finds him gone goes back all the same.</summary>
    private void destroyCollectBossCandy(collectCandyComplete ccc)
    {
        var copy = ccc.candySmall;
        if (copy == null) return;
        Board.GoalFlights.CountLanded(ccc, copy);
        if (ccc.targetObj != null && ccc.targetObj.ActiveInTree)
        {
            var isRocket = copy.Name == Rocket;
            if (BossAnimationController.instance != null)
                BossAnimationController.instance.playAudioOneShot(isRocket
                    ? BossAnimationController.instance.BossRocketHit
                    : Chance.Pick(BossAnimationController.instance.BossHitSounds));
            var picture = copy.Get<sp2dSprite>();
            if (!isRocket && !isWarmHit && picture != null) ShowBossHit("Boss_hit_" + GoalFlights.ColourIn(picture.Sprite), GamePlayUI.instance!.Object);
        }

        GoalFlights.ReturnCopy(copy);
    }

    internal void ShowBossHit(string effect, SceneObject? parent)
    {
        if (BossCharacterContainer == null) return;
        var hit = ParticleSpawner.ParticlePool.Spawn(effect, parent, BossTarget with { Z = -1 });
        if (hit != null) hit.LocalScale = Vector3.One;
    }

    /// <summary>A rocket flies at the boss. It ends the move itself.</summary>
    internal IEnumerator<Wait> OnRocketPopPower()
    {
        if (!CanHitBoss) yield break;
        // A boss that falls here wins the level by the end of this power.
        Board.isPowerInUseFlag = true;
        // A worm that healed him in the last move no longer counts.
        isWarmHit = false;
        TotalReducedMoleHealth += RocketDamage;
        var rocket = ParticleSpawner.ParticlePool.Spawn("Candy_rocket", Object);
        if (rocket != null)
        {
            rocket.SetLayer(FlightLayer, withChildren: true);
            rocket.LocalPosition = new Vector3(1.5f, -10, -1);
            rocket.LocalScale = Vector3.One;
        }

        yield return Wait.Seconds(0.1f);
        if (!CanHitBoss)
        {
            ParticleSpawner.ParticlePool.Despawn(rocket);
            yield break;
        }

        InputController.instance.DisableInput();
        var target = BossTarget with { Z = -1 };
        if (rocket != null) rocket.GetOrAdd<SlerpTest5>().startAnimation(rocket.Position, target);
        if (BossFigure != null) BossFigure.playAudioOneShot(BossFigure.RocketTravellingToBoss);
        yield return Wait.Seconds(0.81f);
        ParticleSpawner.ParticlePool.Spawn("mole_hit", position: target);
        ParticleSpawner.ParticlePool.Despawn(rocket);
        yield return StartRoutine(reduceMoleHealth(RocketDamage, isFromPower: true));
    }
}
