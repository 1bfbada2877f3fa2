/*
 * Applies mission changes to the live attribute records of the player's plane. SetUnitAttr only
 * starts a coroutine, which waits for the plane and then offers the key to the plane, missile and
 * cannon records in that order. The first record that knows the key takes the value. Plane and
 * missile changes are then passed on to the speed control or the target locker.
 */
namespace Saltwing.Battle;

/// <summary>Changes of the player's plane during a battle, used by missions.</summary>
public static class PlaneChanges
{
    extension(FightUnitsInfo units)
    {
        /// <summary>Changes an attribute of the player's plane, which has the combat id 0. Other ids are ignored.</summary>
        public void SetUnitAttr(int combatId, string key, int value)
        {
            if (combatId == 0)
                units.Run(SetPlayerPlaneAttr(units, key, value));
        }
    }

    static IEnumerator<Wait> SetPlayerPlaneAttr(FightUnitsInfo units, string key, int value)
    {
        // CreatePlayerPlane sets Player only after it has initialised the records and settled the
        // health, so a change requested earlier waits here and is not overwritten by TakeHealth.
        yield return Wait.Until(() => units.Player.Exists());
        MyPlaneBehaviour plane = units.Player!.Get<MyPlaneBehaviour>()!;
        // The result tells only whether the key belonged to this record, so each accepted plane
        // key, even Hp, leads to TakeSpeeds.
        if (ChangePlane(plane.planeProperty, key, value))
            plane.speedCtrl.TakeSpeeds();
        else if (ChangeMissile(plane.missilePropertyToAir, key, value))
            plane.targetLockerManager.SetPara(plane, plane.missilePropertyToAir);
        else
            ChangeCannon(plane.cannonProperty, key, value);
    }

    /// <summary>
    /// Adds v as it stands, without the division by 100 that ERecPerBuff makes. Returns false for
    /// an unknown key, which lets the caller try the next record.
    /// </summary>
    static bool ChangePlane(PlaneAttribute a, string key, int v)
    {
        switch (key)
        {
            case PAttrType.RotateSpeed: a.RotateSpeed += v; break;
            case PAttrType.SpeedChange: a.Acceleration += v; break;
            // Raises only the maximum: a plane with 100 of 100 HP has 100 of 150 after a value of
            // 50.
            case PAttrType.Hp: a.MaxHp += v; break;
            case PAttrType.Shield: a.MaxShield += v; break;
            case PAttrType.EnergyRegen: a.EnergyRecover += v; break;
            case PAttrType.MissileDamageReduce: a.MissileDmgReduce += v; break;
            case PAttrType.CannonDamageReduce: a.CannonDmgReduce += v; break;
            case PAttrType.ManoeuvreScale: a.SATimeScale += v; break;
            case PAttrType.Energy: a.MaxEnergy += v; break;
            case PAttrType.MissileTurnReduce: a.MissileTurnReduce += v; break;
            case PAttrType.Interference: a.InterferLockRange += v; break;
            case PAttrType.LockTimeScale: a.InterferLockSpeed += v; break;
            case PAttrType.Speed: AttributePack.SetSpeeds(a, a.BaseSpeed + v); break;
            default: return false;
        }
        return true;
    }

    static bool ChangeMissile(MisAttribute m, string key, int v)
    {
        switch (key)
        {
            case PAttrType.MissileSpeed: m.speed += v; break;
            case PAttrType.MissileAcc: m.acc += v; break;
            case PAttrType.MissileSize: m.misSize += v; break;
            case PAttrType.MissileLimitAngle: m.limitAngle += v; break;
            case PAttrType.Damage: m.baseDamage += v; break;
            case PAttrType.MissileTurnRate: m.rotAnglePerSec += v; break;
            case PAttrType.LockRange: m.lockRange += v; break;
            // The record holds seconds but v is a rate per second, so it cannot simply be added:
            // 0.5 s with v = 2 gives 1 / (2 + 2) = 0.25 s.
            case PAttrType.MissileFireRate: m.cd = Quicker(m.cd, v); break;
            case PAttrType.LockSpeed: m.lockDuration = Quicker(m.lockDuration, v); break;
            default: return false;
        }
        return true;
    }

    /// <summary>
    /// Last in the chain, so it returns nothing: a key that none of the three records knows is
    /// ignored without a message.
    /// </summary>
    static void ChangeCannon(CannAttribute c, string key, int v)
    {
        switch (key)
        {
            case PAttrType.CannonDamage: c.baseDamage += v; break;
            case PAttrType.CannonBulletSize: c.bulletSize += v; break;
            case PAttrType.CannonDuration: c.durarion += v; break;
            case PAttrType.CannonRange: c.fireRange += v; break;
            case PAttrType.CannonBulletSpeed: c.speed += v; break;
            case PAttrType.CannonFireRate: c.cd = Quicker(c.cd, v); break;
            case PAttrType.CannonFrequency: c.frequency = Quicker(c.frequency, v); break;
        }
    }

    /// <summary>Increases a rate that is stored as the seconds between two events.</summary>
    static float Quicker(float seconds, float rate) => 1f / (1f / seconds + rate);
}
