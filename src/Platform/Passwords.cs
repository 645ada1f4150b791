using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Pelloria.Platform;

/// <summary>
/// Stores passwords as hashes, never as they are typed. Hashing is slow on purpose, so it belongs on worker threads. An
/// account usually has one hash. While a new password that was sent by e-mail has not been used, it has two, with a
/// blank between them.
/// </summary>
public static class Passwords
{
    private const string Kind = "pbkdf2-sha512";
    private const char Between = ' ';
    private const int SaltBytes = 16,
        HashBytes = 64;

    /// <summary>A forged hash with more could keep the game busy for minutes.</summary>
    private const int MaxRounds = 10_000_000;

    private const int NewPasswordLength = 10;

    /// <summary>For new passwords, without those that look alike.</summary>
    private const string Letters = "abcdefghjkmnpqrstuvwxyzABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    /// <summary>For new passwords; each stores its own number. Tests log in by the thousand, so they use 1.</summary>
    internal static int Rounds { get; set; } = 210_000;

    public static string MakeHash(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltBytes);
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{Kind}${Rounds}${Convert.ToBase64String(salt)}${Convert.ToBase64String(Hash(password, salt, Rounds))}"
        );
    }

    /// <summary>
    /// Adds a password that was sent by e-mail. The old one stays valid until the new one is used, because anybody can
    /// ask for such an e-mail.
    /// </summary>
    internal static string WithNew(string hashes, string newHash) => $"{hashes.Split(Between)[0]}{Between}{newHash}";

    /// <summary>Once a password that was sent by e-mail is used, only its own hash is kept.</summary>
    /// <returns>That hash; null if the password is not that one.</returns>
    public static string? NewHashIfUsed(string password, string hashes) =>
        hashes.Split(Between) is [_, var newHash] && MatchesOne(password, newHash) ? newHash : null;

    public static bool Matches(string password, string hashes) =>
        hashes.Split(Between).Any(one => MatchesOne(password, one));

    private static bool MatchesOne(string password, string hash)
    {
        if (hash.Split('$') is not [Kind, var roundsText, var salt, var expected])
            return false;
        if (!int.TryParse(roundsText, CultureInfo.InvariantCulture, out var rounds) || rounds is < 1 or > MaxRounds)
            return false;
        try
        {
            return CryptographicOperations.FixedTimeEquals(
                Hash(password, Convert.FromBase64String(salt), rounds),
                Convert.FromBase64String(expected)
            );
        }
        catch (FormatException)
        {
            return false;
        }
    }

    /// <summary>Makes a new password, to be sent by e-mail.</summary>
    public static string Generate() => RandomNumberGenerator.GetString(Letters, NewPasswordLength);

    private static byte[] Hash(string password, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(password), salt, rounds, HashAlgorithmName.SHA512, HashBytes);
}
