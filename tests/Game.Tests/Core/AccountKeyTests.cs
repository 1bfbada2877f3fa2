/*
 * Checks that the account secret stays the same when either of the two files that hold it is
 * damaged, or when the settings are deleted.
 */
namespace Saltwing.Game.Tests.Core;

public sealed class AccountKeyTests
{
    [Fact]
    public void TheAccountOutlivesWhateverHappensToTheSettings()
    {
        string folder = Directory.CreateTempSubdirectory("saltwing-key-").FullName, file = Path.Combine(folder, "settings.json");
        string secret = Secret(), written = File.ReadAllText(file);
        Assert.Contains(secret, written);
        // Three kinds of damage: an empty file, one without its last 20 characters, and one that
        // reads well but has a secret too short by one character.
        foreach (string left in (string[])["", written[..^20], written.Replace(secret, secret[1..])])
        {
            File.WriteAllText(file, left);
            Assert.Equal(secret, Secret());
        }
        File.Delete(file);
        Assert.Equal(secret, Secret());
        // the same when the other file is damaged
        File.WriteAllText(Path.Combine(folder, "account.json"), "");
        Assert.Equal(secret, Secret());
        Directory.Delete(folder, recursive: true);

        // A new World for each call means that the secret has to come from the disk, not from
        // memory.
        string Secret()
        {
            using var world = new World(new WorldOptions { SettingsFile = file });
            world.Enter();
            string found = DesktopPlatform.AccountSecret();
            world.Settings.Save();
            return found;
        }
    }
}
