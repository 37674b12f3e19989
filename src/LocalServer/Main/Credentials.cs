/*
 * Keeps an address with a PBKDF2 hash of its password; a later password is hashed with the stored
 * salt and compared.
 */
using System.Security.Cryptography;

namespace Brindlemor.LocalServer.Main;

/// <summary>An address by which an account is known. Of the password only a salted hash is kept.</summary>
internal sealed class Credentials
{
    public const int ShortestPassword = 4;

    /// <summary>
    /// Accounts kept earlier match only while this number, the length and the algorithm stay as
    /// they are.
    /// </summary>
    private const int Rounds = 100_000;
    /// <summary>
    /// In bytes, for salt and hash alike; as hexadecimal text each takes 64 characters.
    /// </summary>
    private const int Length = 32;

    public string Email { get; set; } = "";
    public string Salt { get; set; } = "";
    public string Hash { get; set; } = "";

    public static Credentials Create(string email, string password)
    {
        var salt = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(Length));
        return new Credentials { Email = email, Salt = salt, Hash = Convert.ToHexStringLower(GetHash(password, salt)) };
    }

    public bool Accepts(string password) => CryptographicOperations.FixedTimeEquals(Convert.FromHexString(Hash), GetHash(password, Salt));

    private static byte[] GetHash(string password, string salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, Convert.FromHexString(salt), Rounds, HashAlgorithmName.SHA256, Length);
}
