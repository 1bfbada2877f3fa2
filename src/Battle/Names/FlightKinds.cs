namespace Saltwing.Battle;

/// <summary>Direction in which the manoeuvre stick is pushed.</summary>
public enum SACtrlType { none, left, right, up, back }

public enum SpeedCtrlType { none, up, down, hover }

public enum CamShakeEffect { MisDmg, CanDmg, Speed }
