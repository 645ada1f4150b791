/*
 * Swaps a music clip and a picture between a regular and a themed form when the map raises
 * OnThemeChanged. Each component takes its regular form in OnCreate from what its source or image
 * holds then, so that must not be the themed one yet. Each listens only while enabled, and applies
 * the present state on enabling, since a change may have been raised in the meantime.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The map's music while a season is shown. It is heard from the next start of the music on.</summary>
public sealed class ChangeThemeBGSound : Component
{
    [Names(NameOf.Sound)]
    public string HalloweenBgSound = "", RegularBgSound = "";

    public SoundSource? CurrentAudiosrc;

    protected override void OnCreate()
    {
        CurrentAudiosrc = Object.Get<SoundSource>();
        if (CurrentAudiosrc != null) RegularBgSound = CurrentAudiosrc.Clip;
    }

    protected override void OnEnable()
    {
        EpisodeScreenManager.OnThemeChanged += EpisodeScreenManager_OnThemeChanged;
        EpisodeScreenManager_OnThemeChanged(UserProfile.RunningEvent.Length > 0);
    }

    protected override void OnDisable() => EpisodeScreenManager.OnThemeChanged -= EpisodeScreenManager_OnThemeChanged;

    public void EpisodeScreenManager_OnThemeChanged(bool playHalloweenSound)
    {
        if (CurrentAudiosrc == null) return;
        // Without a clip for the season, the regular one stays in use even while an event runs.
        var chosen = playHalloweenSound && HalloweenBgSound.Length > 0 ? HalloweenBgSound : RegularBgSound;
        // The lookup gives back the name of the clip to use, which can differ from the chosen one.
        // Only such a replacement is started here; otherwise the clip is assigned and Play is not
        // called.
        CurrentAudiosrc.Clip = AudioReplaceManager.Instance.IsReplacedAudioAvailable(chosen);
        if (CurrentAudiosrc.Clip != chosen && AudioManager.MusicStatus) CurrentAudiosrc.Play();
    }
}

/// <summary>A picture that looks different while a season is shown.</summary>
public sealed class Theme_ImageChanges : Component
{
    [Names(NameOf.Picture)]
    public string ThemeImage = "", RegularImage = "";

    public ImageView? ImageObject;

    protected override void OnCreate()
    {
        if (ImageObject != null) RegularImage = ImageObject.Sprite;
    }

    protected override void OnEnable()
    {
        EpisodeScreenManager.OnThemeChanged += OnThemeChanged;
        // Without a map instance the picture stays as it is until the event is raised.
        if (EpisodeScreenManager.instance != null) OnThemeChanged(EpisodeScreenManager.instance.EpisodeData._isSpecialEpisode);
    }

    protected override void OnDisable() => EpisodeScreenManager.OnThemeChanged -= OnThemeChanged;

    private void OnThemeChanged(bool isTheme)
    {
        if (ImageObject != null) ImageObject.Sprite = isTheme ? ThemeImage : RegularImage;
    }
}
