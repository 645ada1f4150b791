using System.Security.Cryptography;

namespace Pelloria.Game;

/// <summary>
/// Texts that show that somebody knew a code, without telling it: a salt, and what the code becomes with it, as hex
/// digits.
/// </summary>
internal static class PasswordHash
{
    private const int SaltBytes = 16,
        HashBytes = 32,
        Rounds = 100_000;

    internal static string Make(string code) => Make(code, RandomNumberGenerator.GetBytes(SaltBytes));

    internal static bool Verify(string code, string proof)
    {
        const int digitsOfByte = 2;
        if (proof.Length != digitsOfByte * (SaltBytes + HashBytes))
            return false;
        var salt = Convert.FromHexString(proof.AsSpan(0, digitsOfByte * SaltBytes));
        return proof == Make(code, salt);
    }

    private static string Make(string code, byte[] salt)
    {
        var hash = Rfc2898DeriveBytes.Pbkdf2(code, salt, Rounds, HashAlgorithmName.SHA256, HashBytes);
        return Convert.ToHexString(salt) + Convert.ToHexString(hash);
    }
}
