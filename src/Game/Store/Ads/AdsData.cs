using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The cloud's row that counts clips over all players; see the row "ConditionalAds".</summary>
public sealed class AdsData
{
    public string ConditionTitle = "";
    public int TotalAffectedUsers, UsersAvailableForAds, TotalAdCompleted, TotalAdFailed, TotalAdClicked, TotalButtonClicked;
}

/// <summary>The device's number for advertising. None is ever read.</summary>
public sealed class AdvertIdController : Singleton<AdvertIdController>
{
    public string AdvertisingId = "";

    public void GetAdIdFunction() => AdvertisingId = "NA";
}

/// <summary>Lifts the video button of the boost window out of the dark and tells what it is for.</summary>
public sealed class watchVideoHelp : Component
{
    public SceneObject? btnVideo, flashParticle;

    /// <summary>The dark ground was tapped.</summary>
    public void OnBackgroundPressed()
    {
        if (InputController.canInput) Object.SetActive(false);
    }

    protected override void OnEnable()
    {
        Lift(btnVideo, 1);
        Lift(flashParticle, 2);
    }

    protected override void OnDisable()
    {
        Lower(btnVideo);
        Lower(flashParticle);
        Object.SetActive(false);
    }

    private static void Lift(SceneObject? part, int order)
    {
        if (part != null) part.GetOrAdd<SortingGroup>().SortingOrder = order;
    }

    private static void Lower(SceneObject? part)
    {
        if (part != null && part.Get<SortingGroup>() is { } group) Destroy(group);
    }
}
