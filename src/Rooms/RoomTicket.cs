namespace Saltwing.Rooms;

/// <summary>Only a player with the secret that the game server has given him for this battle is let in. It came to him
/// over an encrypted link, and no line of the rooms ever carries it.</summary>
public readonly record struct RoomTicket(int Room, int User, string Secret);
