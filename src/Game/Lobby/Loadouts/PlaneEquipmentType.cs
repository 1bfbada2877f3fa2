namespace Saltwing.Game;

/// <summary>The parts of a loadout. Each has a tab in the editor.</summary>
public enum PlaneEquipmentType { Plane, Missile, Gun, specWeapon, maneuverAct, clips, skin }
