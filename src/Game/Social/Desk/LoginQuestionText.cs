using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The texts that ask whether the player is somebody who has played here. They also say what a yes does to the progress
/// on this device.
/// </summary>
internal static class LoginQuestionText
{
    internal static string For(KnownPerson known) => Fill(IdFor(known), known.Person.Name, known.Level);

    private static string IdFor(KnownPerson known)
    {
        if (known.Person.Id == FacebookManager.Instance.MyId)
            return "txt_joinOwn";
        if (MayBePresentPlayer(known))
            return "txt_joinTextNew";
        if (NextPlayers.After(AccountState.OnlyInCloud) == NextPlayer.AccountOwner)
            return PresentPlayer.HasSocialAccount ? "txt_joinOther" : "txt_joinOtherMail";
        return IsUnused(known) ? "txt_joinTextNew" : "txt_joinText";
    }

    /// <summary>A name without progress may be a new one of whoever plays here.</summary>
    internal static bool MayBePresentPlayer(KnownPerson known) => PresentPlayer.MayBeLoggingIn && IsUnused(known);

    /// <summary>Nobody has played with this name yet: a login may have failed after it was written down.</summary>
    private static bool IsUnused(KnownPerson known) => known.Level == 0;

    /// <summary>In these texts "###" stands for a name, and "##" for a level.</summary>
    internal static string Fill(string textId, string name, int level) =>
        LocaleManager
            .Instance.GetFormattedText(textId, new TextPlaceholder("###", name))
            .Replace("##", Math.Max(level, 1).ToString(), StringComparison.Ordinal);
}
