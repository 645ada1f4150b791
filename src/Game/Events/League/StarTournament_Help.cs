using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells that a level won before can still bring stars for the tournament, and which.</summary>
public sealed class StarTournament_Help : Component
{
    private const string Beckon = "0";

    /// <summary>Has the parts "Star_1" to "Star_3".</summary>
    public SceneObject? StarContent;

    public TextView? txtHelp;

    /// <summary>Set by the opener.</summary>
    public LevelData? thisLevelData;

    /// <summary>Stars that are still to be won.</summary>
    public List<SceneObject> lstRemainingStars = [];

    protected override void OnStart()
    {
        var stars = thisLevelData?.LevelStar ?? 0;
        if (txtHelp != null) txtHelp.Text = LocaleManager.instance.GetTextFromID(stars switch { 3 => "txt_STR_Tournament_Help1", 2 => "txt_STR_Tournament_Help2", _ => "txt_STR_Tournament_Help3" });
        if (StarContent == null) return;
        for (var number = 1; number <= 3; number++)
        {
            var star = StarContent.Require("Star_" + number.ToString(CultureInfo.InvariantCulture));
            star.SetActive(true);
            if (number <= stars) continue;
            lstRemainingStars.Add(star);
            Tween.RestartAll(star, Beckon);
        }
    }

    public void OnCloseButtonClicked(Button button) => this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}

/// <summary>Plays an effect again and again.</summary>
public sealed class StarTournamentParticleLooping : Component
{
    public ParticleView? thisParticle;

    /// <summary>Seconds.</summary>
    public float RepeatRate = 4, StartDelay = 1;

    protected override void OnEnable() => CallRepeating(nameof(AniminateParticle), StartDelay, RepeatRate);

    protected override void OnDisable() => CancelCalls(nameof(AniminateParticle));

    public void AniminateParticle()
    {
        if (thisParticle == null) return;
        foreach (var view in thisParticle.Object.GetAllBelow<ParticleView>()) view.Play();
    }
}
