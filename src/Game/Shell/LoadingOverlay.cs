using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Covers everything while a screen is made ready. No input meanwhile.</summary>
public abstract class LoadingOverlay : Component
{
    private const float Appear = 0.15f, Vanish = 0.25f, Rest = 0.5f;

    protected override void OnEnable() => InputController.isLoading = true;

    protected override void OnDisable() => InputController.isLoading = false;

    public void FadeInLoadScreen(bool Dofadeanimation)
    {
        StopRoutine(nameof(FadingOutLoadingScreen));
        Tween.Stop(Object);
        var group = Object.GetOrAdd<GroupAlpha>();
        group.Alpha = Dofadeanimation ? 0 : 1;
        if (Dofadeanimation) group.DoFade(1, Appear).SetEase(Ease.Linear);
    }

    public void FadeOutLoadScreen() => StartRoutine(nameof(FadingOutLoadingScreen));

    public IEnumerator<Wait> FadingOutLoadingScreen()
    {
        Tween.Stop(Object);
        Object.GetOrAdd<GroupAlpha>().DoFade(0, Vanish).SetEase(Ease.Linear);
        yield return Wait.Seconds(Rest);
        Object.SetActive(false);
    }
}

/// <summary>The plain loading screen.</summary>
public sealed class Loading : LoadingOverlay
{
}

/// <summary>The loading screen before a level.</summary>
public sealed class LoadingHint : LoadingOverlay
{
    private List<LoadingHintDetails>? tips;

    /// <summary>All tips, from content/data/LoadingHints.json. The pages of "How to play" are among them.</summary>
    public List<LoadingHintDetails> LoadingHintsDetailsList =>
        tips ??= GameData.Load<LoadingHintData>("LoadingHints") is { } data ? data.LoadingHintsDetailsList : [];
}

public sealed class LoadingHintData
{
    public List<LoadingHintDetails> LoadingHintsDetailsList = [];
}

/// <summary>A tip: a picture and a sentence.</summary>
public sealed class LoadingHintDetails
{
    public int LoadingID;
    public string ImgToSet = "";

    /// <summary>The levels before which it is shown, divided by commas.</summary>
    public string LevelNo = "";

    /// <summary>Id of the sentence; may be empty.</summary>
    public string DescToSet = "";

    /// <summary>Place among the pages of "How to play"; -1: none of them.</summary>
    public int HowtoPlayOrderId = -1;
}
