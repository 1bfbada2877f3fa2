namespace Saltwing.Rooms;

/// <summary>Admission of a player to one battle. The game server sends the secret to the player over an encrypted connection; it is never sent to the
/// room.</summary>
public readonly record struct RoomTicket(int Room, int User, string Secret);
