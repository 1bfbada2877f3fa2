namespace Saltwing.Game;

/// <summary>What a loadout is made of; each has a tab of the editor.</summary>
public enum PlaneEquipmentType { Plane, Missile, Gun, specWeapon, maneuverAct, clips, skin }
