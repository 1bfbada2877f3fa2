namespace Saltwing.Game;

/// <summary>The aerobatic manoeuvres.</summary>
public enum SAType { None, LR, Up, Immel, Sanke, BF, HiYoYo, EarlyTurn, Obarrel, SplitS }

/// <summary>Where the manoeuvre stick is pushed.</summary>
public enum SACtrlType { none, left, right, up, back }

public enum SpeedCtrlType { none, up, down, hover }

public enum CamShakeEffect { MisDmg, CanDmg, Speed }
