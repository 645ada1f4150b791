using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Base of tests with e-mail accounts: players find their progress by an address and a password.</summary>
public abstract class MailAccountTest : DevicesTest
{
    /// <summary>Addresses of two players.</summary>
    protected const string Ann = "ann@mail.com",
        Ben = "ben@mail.com";

    /// <summary>The password of both.</summary>
    protected const string Secret = "four and 4";

    /// <summary>What somebody has who has never played, as in content/data/DataFiles/UserData.xml.</summary>
    protected static readonly (int Coins, int Level, int Hammers) Beginner = (NewPlayer.Coins, 1, NewPlayer.Hammers);

    /// <summary>
    /// False: accounts stand in the game's own world. There the post office finds them, which sends the letters.
    /// </summary>
    protected override bool TakesCloudTables => false;

    /// <summary>What the player has who plays now.</summary>
    protected static (int Coins, int Level, int Hammers) State =>
        (Wallet.Balance, UserProfile.LastUnlockedLevel, OwnedPowers.CountOf(PowerIds.Hammer));

    protected static IReadOnlyList<Letter> Letters => Online.Current.World.Letters.All();

    /// <summary>The row of an e-mail account: its password, and the id of the player to whom it leads.</summary>
    protected static Row Account(string address) =>
        Online.Current.Services.Tables.Load("PL_Useremaildata", new Row { ["Email_Id"] = address }).Result!;

    /// <summary>The account leads to whoever plays now.</summary>
    protected void MakeAccount(string address)
    {
        SignUp(address);
        ConfirmAddress(address);
    }

    protected List<MailAccountResult> SignUp(string address, string password = Secret) =>
        Ask(() => MailSignUp.SignUp(address, password));

    protected List<MailAccountResult> LogIn(string address, string password = Secret) =>
        Ask(() => MailLogin.LogIn(address, password));

    /// <returns>All answers that the game gets.</returns>
    protected List<MailAccountResult> Ask(Action request)
    {
        List<MailAccountResult> answers = [];
        MailLogin.OnCompleted += answers.Add;
        MailSignUp.OnCompleted += answers.Add;
        MailPasswords.OnLetterSent += answers.Add;
        MailPasswords.OnChanged += answers.Add;
        request();
        Stage.Run(2);
        MailLogin.OnCompleted -= answers.Add;
        MailSignUp.OnCompleted -= answers.Add;
        MailPasswords.OnLetterSent -= answers.Add;
        MailPasswords.OnChanged -= answers.Add;
        return answers;
    }
}
