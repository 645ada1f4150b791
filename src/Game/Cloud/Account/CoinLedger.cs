using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What this device and the account's row know of each other's coins. It stands in the file that holds the coins, so
/// both are always saved together. What has come or gone since the last sending is the difference between the coins and
/// <see cref="Known"/>.
/// </summary>
internal sealed class CoinLedger
{
    /// <summary>
    /// The element of the player's file in which all this stands. Without it nobody has ever counted there.
    /// </summary>
    internal const string Element = "CloudCoins";

    /// <summary>
    /// Attributes that say whose coins these are: the player's id, their social account with its name, and their e-mail
    /// account.
    /// </summary>
    private const string Player = "Player",
        Account = "Face",
        Name = "Name",
        Mail = "Mail";

    /// <summary>Attribute: the rows that still wait to become one with the player's.</summary>
    private const string Joining = "Joining";

    /// <summary>Attribute: see <see cref="FirstCoinsName"/>.</summary>
    private const string FirstCoinsAttribute = "FirstCoins";

    /// <summary>Attribute: a mark of the machine and folder in which the file was last written.</summary>
    private const string Place = "Place";

    private readonly XElement file;

    private CoinLedger(XElement file) => this.file = file;

    internal static CoinLedger Current => new(UserProfile.Instance.UserDocument!.Root!);

    /// <summary>The name under which this device counts in the account; another one for each account.</summary>
    internal string Device { get; private set; } = "";

    /// <summary>
    /// Until the row has answered: the name of the coins that were here at first. Nobody knows yet how many of them are
    /// new to it.
    /// </summary>
    internal string FirstCoinsName { get; private set; } = "";

    /// <summary>The coins that the row holds, with those that are on their way to it.</summary>
    internal Coins Known { get; private set; }

    internal CoinBook Book { get; private set; } = new();

    /// <summary>The coins that the player has at this moment.</summary>
    private static Coins Present
    {
        get =>
            new(
                UserProfile.CoinBalance,
                UserProfile.GetFreeCoins(),
                UserProfile.GetPurchasedCoins(),
                UserProfile.GetSpentCoins()
            );
        set
        {
            UserProfile.SetFreeCoins(value.Free, false);
            UserProfile.SetPurchasedCoins(value.Bought, false);
            UserProfile.SetSpentCoins(value.Spent, false);
            UserProfile.SetCoins(value.Balance, false);
        }
    }

    /// <summary>
    /// The file has been read, and no coins have changed since. If it was copied to another machine, each of them
    /// counts on under a name of its own; what came before counts once.
    /// </summary>
    internal void Open()
    {
        // Asked before Seal, which writes this place into the file.
        var lastPlace = TextOf(file.Element(Element), Place);
        var isCopy = lastPlace.Length > 0 && lastPlace != Here;
        Seal();
        if (!isCopy)
            return;
        Device = NewName();
        Write();
    }

    /// <summary>
    /// Logs the owner of this file in again, after the settings were lost, which usually say who plays here.
    /// </summary>
    internal void RestoreOwner()
    {
        var known = file.Element(Element);
        if (TextOf(known, Player) is not { Length: > 0 } player)
            return;
        UserProfile.KeepId(player);
        FacebookManager.Instance.RestoreAccount(TextOf(known, Account), TextOf(known, Name));
        CloudGateway.LastMail = TextOf(known, Mail);
        KnownRows.KeepJoining(TextOf(known, Joining).Split(' ', StringSplitOptions.RemoveEmptyEntries));
    }

    /// <summary>
    /// Counts all coins that have come and gone until now. The count must be on disk before it is sent.
    /// </summary>
    internal CoinLedger Seal()
    {
        Read();
        if (Device.Length == 0)
            (Device, FirstCoinsName, Known) = (NewName(), NewName(), Present);
        else if (Present != Known)
            Book.Add(Device, Present - Known);
        Known = Present;
        Write();
        return this;
    }

    /// <summary>
    /// The player's row has answered: from now on they have its coins, and those that it does not know of yet. If this
    /// device has told it of 100 coins and won 10 since, and the row says 130, as another device has won 30, the player
    /// has 140.
    /// </summary>
    internal void Take(Coins row, CoinBook rowBook)
    {
        Read();
        var since = Present - Known;
        // The row drops a debt, too. If it were kept here, it would come back as coins.
        Known = (row + Book.MissingFrom(rowBook)).WithoutDebt();
        Book.Take(rowBook);
        FirstCoinsName = "";
        Present = (Known + since).WithoutDebt();
        Write();
    }

    /// <summary>
    /// The row that this device counted for has ended. From now on the player has the coins of the one that goes on,
    /// and those of which neither row has heard.
    /// </summary>
    /// <param name="endedBook">Of the row that has ended.</param>
    /// <param name="heir">The coins of the one that goes on.</param>
    /// <param name="heirBook">And its book.</param>
    internal void Follow(CoinBook endedBook, Coins heir, CoinBook heirBook)
    {
        Read();
        var hasCountedForHeir = heirBook.Has(Device) && !endedBook.Has(Device);
        if (hasCountedForHeir)
        {
            Take(heir, heirBook);
            return;
        }

        // A coin is new if neither book has it. Versions before this one did not write into the heir's book where its
        // coins had come from.
        endedBook.Take(heirBook);
        var unsent = Present - Known + Book.MissingFrom(endedBook);
        (Device, FirstCoinsName, Known, Book) = (NewName(), "", heir, heirBook);
        // Where more has gone than come, nothing is taken from the heir.
        Present =
            heir
            + new Coins(
                Math.Max(unsent.Balance, 0),
                Math.Max(unsent.Free, 0),
                Math.Max(unsent.Bought, 0),
                Math.Max(unsent.Spent, 0)
            );
        Write();
    }

    private static string NewName() => Guid.NewGuid().ToString("N")[..8];

    /// <summary>A mark of this machine and folder.</summary>
    private static string Here =>
        Convert.ToHexString(
            SHA256.HashData(Encoding.UTF8.GetBytes($"{Environment.MachineName} {Stage.Current.DataFolder}"))
        )[..8];

    // ---- In the file ----

    private void Read()
    {
        if (file.Element(Element) is not { } known)
            return;
        int Number(string name) => TextOf(known, name).ToIntOrDefault(0);
        Device = TextOf(known, nameof(Device));
        FirstCoinsName = TextOf(known, FirstCoinsAttribute);
        Known = new Coins(Number("Gold"), Number("Free"), Number("Bought"), Number("Spent"));
        Book = CoinBook.Read(TextOf(known, nameof(Book)));
        // Versions before this one had one name for both.
        if (FirstCoinsName.Length == 0 && Number("New") == 1)
            (Device, FirstCoinsName) = (Device + "+", Device);
    }

    private void Write()
    {
        file.Element(Element)?.Remove();
        file.Add(
            new XElement(
                Element,
                new XAttribute(nameof(Device), Device),
                new XAttribute(FirstCoinsAttribute, FirstCoinsName),
                new XAttribute("Gold", Known.Balance),
                new XAttribute("Free", Known.Free),
                new XAttribute("Bought", Known.Bought),
                new XAttribute("Spent", Known.Spent),
                new XAttribute(nameof(Book), Book.ToString()),
                new XAttribute("New", FirstCoinsName.Length > 0 ? 1 : 0),
                new XAttribute(Player, UserProfile.PlayerId),
                new XAttribute(Account, FacebookManager.Instance.MyId),
                new XAttribute(Name, FacebookManager.LastName),
                new XAttribute(Mail, CloudGateway.LastMail),
                new XAttribute(Joining, string.Join(' ', KnownRows.Current.Joining)),
                new XAttribute(Place, Here)
            )
        );
        UserProfile.Instance.SaveDocuments(UserProfile.DocumentsToSave.User);
    }

    private static string TextOf(XElement? known, string name) => known?.Attribute(name)?.Value ?? "";
}
