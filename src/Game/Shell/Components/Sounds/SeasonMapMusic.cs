using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the map other music while a season is shown. What plays already goes on: the player hears the other music when
/// it is started next.
/// </summary>
public sealed class SeasonMapMusic : Component
{
    /// <summary>If there is none, the season has the regular music, too.</summary>
    [Names(NameOf.Sound)]
    public string SeasonMusic = "";

    private SoundSource? source;

    /// <summary>The clip that the source has in the template.</summary>
    private string regularMusic = "";

    protected override void OnCreate()
    {
        source = Object.Get<SoundSource>();
        if (source != null)
            regularMusic = source.Clip;
    }

    protected override void OnEnable()
    {
        SeasonOnMap.OnSeasonChanged += OnSeasonChanged;
        OnSeasonChanged(isSeason: UserProfile.PlayedEventName.Length > 0);
    }

    protected override void OnDisable() => SeasonOnMap.OnSeasonChanged -= OnSeasonChanged;

    public void OnSeasonChanged(bool isSeason)
    {
        if (source == null)
            return;
        var chosen = isSeason && SeasonMusic.Length > 0 ? SeasonMusic : regularMusic;
        // Those who make levels can put other clips in the place of the game's own, and want to hear them at once.
        var clip = ReplacedClips.Instance.GetClipToPlay(chosen);
        source.Clip = clip;
        var isReplaced = clip != chosen;
        if (isReplaced && AudioManager.IsMusicOn)
            source.Play();
    }
}
