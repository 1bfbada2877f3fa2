// Types that exist in both Raylib and the engine refer to those of the engine.
global using Camera = Saltwing.Engine.Camera;
global using Material = Saltwing.Engine.Material;
global using Mesh = Saltwing.Engine.Mesh;
global using Model = Saltwing.Engine.Model;
