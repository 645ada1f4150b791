/*
 * Fills the window from the stored wins in a row each time it is enabled, then starts a routine
 * that brings in crown and rays with three sounds.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A crown has been reached: what it puts on the next new level.</summary>
public sealed class Trophy_Reward : Component
{
    private const float AppearDelay = 0.5f, SoundPause = 0.6f;

    public TextView? textRewad;

    /// <summary>With one part for each crown, named by its number.</summary>
    public SceneObject? Crown_pop;

    public SceneObject? BackRay;

    public RewardRow? Powers;

    /// <summary>Heard one after the other as it appears.</summary>
    [Names(NameOf.Sound)]
    public string Trophy_appear_1 = "", Trophy_Open_And_Power_Display = "", mouth_watering_Crowd_Cheer_Yay = "";

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    protected override void OnEnable()
    {
        // True takes the stored wins, not those the map showed last: "3_57" means three wins, so
        // crown 2, silver.
        var crown = Trophies.GetCurrentTrophyNO(true);
        if (textRewad != null && crown > 0)
            textRewad.Text = LocaleManager.instance.GetTextFromID(crown switch { 1 => "txt_CR_BonzeReward", 2 => "txt_CR_SilverReward", _ => "txt_CR_GoldReward" });
        // Exactly the child whose name equals the number stays active; crown 0 falls back to part
        // "1", while the text above is left as it was.
        if (Crown_pop != null) foreach (var part in Crown_pop.Children) part.SetActive(part.Name == Math.Max(crown, 1).ToString(System.Globalization.CultureInfo.InvariantCulture));
        if (Powers != null) Powers.Show(Trophies.RewardsOf(crown));
        StartRoutine(Appear());
    }

    private IEnumerator<Wait> Appear()
    {
        // Without either picture the sounds are skipped too.
        if (Crown_pop == null || BackRay == null) yield break;
        // Zero scale keeps both unseen during the delay and lets them grow from nothing.
        Crown_pop.LocalScale = BackRay.LocalScale = System.Numerics.Vector3.Zero;
        yield return Wait.Seconds(AppearDelay);
        Crown_pop.DoScale(1, 0.4f).SetEase(Ease.OutBack);
        BackRay.DoScale(1, 0.3f);
        ParticleSpawner.SpawnBehind(Crown_pop, "crown_unlock", 2.4f);
        // Sounds start about 0.5, 1.1 and 1.7 seconds in.
        foreach (var sound in (string[])[Trophy_appear_1, Trophy_Open_And_Power_Display, mouth_watering_Crowd_Cheer_Yay])
        {
            Object.audio_playOneShot(sound);
            yield return Wait.Seconds(SoundPause);
        }
    }

    public void OnOKButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}
