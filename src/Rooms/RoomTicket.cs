namespace Saltwing.Rooms;

/// <summary>Whoever has the secret that the game server has given him for this battle is let in, and nobody else. It came to him
/// over an encrypted link, and no line of the rooms ever carries it.</summary>
public readonly record struct RoomTicket(int Room, int User, string Secret);
