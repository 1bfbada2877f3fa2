namespace Saltwing.Battle;

/// <summary>Parameters for smoothing a value towards its target. Times are in seconds.</summary>
public readonly record struct BdParams(float fastGain, float minSmoothTime, float maxSmoothTime, EaseTween.EaseType easeType);
