/*
 * Encrypts and decrypts bytes, or text carried as hex digits, with the password the caller passes.
 */
namespace Saltwing.Tables;

public interface Encryption
{
    string? EncryptToHex(string? text, string pass);
    string? DecryptHex(string? hex, string pass);
    byte[] Encrypt(byte[] bytes, string pass);
    byte[] Decrypt(byte[] bytes, string pass);
}
