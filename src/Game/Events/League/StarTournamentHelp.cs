using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells that a level won before can still bring stars for the tournament, and which.</summary>
public sealed class StarTournamentHelp : Component
{
    private const string Beckon = "0";

    /// <summary>Has the parts "Star_1" to "Star_3".</summary>
    public SceneObject? StarContent;

    public TextView? HelpText;

    /// <summary>Those that the player has won on the level.</summary>
    private int stars;

    /// <returns>The window; none if it could not be opened.</returns>
    internal static SceneObject? Open(int stars)
    {
        var window = ScreenStack.Instance.OpenScreen("StarTournament_Help");
        if (window == null || window.Get<StarTournamentHelp>() is not { } help) return null;
        help.stars = stars;
        return window;
    }

    protected override void OnStart()
    {
        if (HelpText != null) HelpText.Text = LocaleManager.Instance.GetText(stars switch { 3 => "txt_STR_Tournament_Help1", 2 => "txt_STR_Tournament_Help2", _ => "txt_STR_Tournament_Help3" });
        if (StarContent == null) return;
        for (var number = 1; number <= 3; number++)
        {
            var star = StarContent.Require("Star_" + number.ToString(CultureInfo.InvariantCulture));
            star.SetActive(true);
            if (number > stars) Tween.RestartAll(star, Beckon);
        }
    }

    public void OnCloseButtonClicked(Button button) => this.Tap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}

/// <summary>Plays an effect again and again.</summary>
public sealed class RepeatingEffect : Component
{
    public ParticleView? Particles;

    /// <summary>Seconds.</summary>
    public float RepeatInterval = 4, StartDelay = 1;

    protected override void OnEnable() => CallRepeating(nameof(PlayEffect), StartDelay, RepeatInterval);

    protected override void OnDisable() => CancelCalls(nameof(PlayEffect));

    public void PlayEffect()
    {
        if (Particles == null) return;
        foreach (var view in Particles.Object.GetAllBelow<ParticleView>()) view.Play();
    }
}
