using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Decides what <see cref="LogInWindow"/> asks before a login, so that nobody loses their road unasked. There are three
/// questions, and most players hear one at most:
/// <list type="number">
/// <item>Are you the one who has played here under this name?</item>
/// <item>If nobody has, and whoever plays here now has only an account by e-mail: are you that player?</item>
/// <item>If you are neither: do you want to begin a new road?</item>
/// </list>
/// </summary>
/// <param name="panels">Show the questions.</param>
/// <param name="logIn">Called once it is clear who logs in.</param>
/// <param name="takeBack">Called if the player wants to type another name, or to tap another face.</param>
internal sealed class LoginQuestions(LoginQuestionPanels panels, Action<Person, LoginClaim> logIn, Action takeBack)
{
    /// <summary>The player has typed a name.</summary>
    /// <param name="namesake">Somebody who has played here with the same name, and is probably the player.</param>
    internal void OnNameTyped(Person newcomer, KnownPerson? namesake)
    {
        if (namesake is not null)
            AskAboutKnown(namesake, ifNot: () => LogInNewcomer(newcomer));
        else
            LogInNewcomer(newcomer);
    }

    /// <summary>The player has tapped the face of somebody who has played here.</summary>
    internal void OnFaceTapped(KnownPerson chosen)
    {
        var isOwnAccount = chosen.Person.Id == FacebookManager.Instance.MyId;
        if (isOwnAccount)
            logIn(chosen.Person, LoginClaim.Unknown);
        else if (CurrentPlayer.MayBe(chosen))
            AskAboutCurrentPlayer(chosen.Person);
        else
            AskAboutKnown(chosen, ifNot: takeBack);
    }

    private void LogInNewcomer(Person newcomer)
    {
        if (NextPlayerChoice.IsGuest)
            logIn(newcomer, LoginClaim.Unknown);
        else if (CurrentPlayer.HasOnlyMailAccount)
            AskAboutCurrentPlayer(newcomer);
        else
            WarnOfNewRoad(newcomer);
    }

    // ---- The questions ----

    private void AskAboutKnown(KnownPerson known, Action ifNot) =>
        panels.Ask(
            KnownPeopleList.PictureOf(known.Person),
            LoginQuestionText.For(known),
            ifYes: () => LogInKnown(known),
            ifNo: ifNot
        );

    private void LogInKnown(KnownPerson known)
    {
        if (CurrentPlayer.MayBe(known))
            AskAboutCurrentPlayer(known.Person);
        else
            logIn(known.Person, LoginClaim.SomebodyElse);
    }

    /// <summary>Asks whether a name that nobody has played with yet is for whoever plays here now.</summary>
    /// <param name="person">Who logs in. They may be known here all the same, from a login that failed.</param>
    internal void AskAboutCurrentPlayer(Person person) =>
        panels.Ask(
            Faces.PlayerFace,
            LoginQuestionText.ForCurrentPlayer,
            ifYes: () => logIn(person, LoginClaim.CurrentPlayer),
            ifNo: () => WarnOfNewRoad(person)
        );

    private void WarnOfNewRoad(Person person) =>
        panels.WarnOfNewRoad(person, begin: () => logIn(person, LoginClaim.SomebodyElse));
}
