using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player has won enough levels in a row for a better crown: shows it, and the powers that it will put on the next
/// new level.
/// </summary>
public sealed class TrophyReward : Component
{
    private const float AppearDelay = 0.5f,
        SoundPause = 0.6f;

    public TextView? RewardText;

    /// <summary>Has the parts that <see cref="CrownParts"/> shows.</summary>
    public SceneObject? Crowns;

    public SceneObject? BackRay;

    public RewardStrip? Powers;

    /// <summary>Heard one after the other as it appears.</summary>
    [Names(NameOf.Sound)]
    public string AppearSound = "",
        OpenSound = "",
        CheerSound = "";

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    protected override void OnEnable()
    {
        // None if the developer panel opens the window for a player without wins.
        var crown = Trophies.CurrentCrown;
        if (RewardText != null && crown != CrownKind.None)
            RewardText.Text = LocaleManager.Instance.GetText(
                crown switch
                {
                    CrownKind.Bronze => "txt_CR_BonzeReward",
                    CrownKind.Silver => "txt_CR_SilverReward",
                    _ => "txt_CR_GoldReward",
                }
            );
        if (Crowns != null)
            Crowns.ShowCrown(crown == CrownKind.None ? CrownKind.Bronze : crown);
        if (Powers != null)
            Powers.Show(Trophies.RewardsOf(crown));
        StartRoutine(Appear());
    }

    private IEnumerator<Wait> Appear()
    {
        const float crownTime = 0.4f,
            rayTime = 0.3f,
            glitterSize = 2.4f;
        if (Crowns == null || BackRay == null)
            yield break;
        Crowns.LocalScale = BackRay.LocalScale = Vector3.Zero;
        yield return Wait.Seconds(AppearDelay);
        Crowns.DoScale(1, crownTime).SetEase(Ease.OutBack);
        BackRay.DoScale(1, rayTime);
        ParticleSpawner.SpawnBehind(Crowns, "crown_unlock", glitterSize);
        foreach (var sound in (string[])[AppearSound, OpenSound, CheerSound])
        {
            Object.PlaySound(sound);
            yield return Wait.Seconds(SoundPause);
        }
    }

    public void OnOkButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
